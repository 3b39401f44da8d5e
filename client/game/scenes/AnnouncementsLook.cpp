// What the server tells after entering the game: on a board, and on a band that runs across home.
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "network/messages/usr.h"
#include "utility/ShadeLayer.h"

#include "layouts/ccbi/gamenote/gamenote.h"
#include "layouts/ccbi/gamenote/noteItem.h"
#include "layouts/public/urgency_broadcast.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

// One announcement: a head with the title, and below it the text, which hangs under the node's own
// frame. The board therefore cannot go by size() and reads height instead.
class Note final : public Node {
public:
    explicit Note(const Announcement& note)
    {
        const Size place = m_layout.text_node.size();
        auto& title
            = m_layout.text_node.add<Label>(note.title, TextStyle(float(note.tfont), Color::hex(0xffe9a0)));
        title.setOutline(Color(85, 1, 0), 2);
        title.setAnchor(0.5f, 0.5f);
        title.setPosition(place.width / 2, place.height / 2);
        auto& text = add<Label>(note.content, TextStyle(float(note.cfont), Color(255, 255, 255)));
        // The wrap width has to be set before the height is read below, since the number of lines
        // depends on it.
        text.setWrapWidth(place.width);
        text.setAlign(Across::Left, Upright::Top);
        text.setSize(place.width, text.size().height);
        text.setAnchor(0.5f, 1);
        text.setPosition(size().width / 2, -8);
        // The head, a gap of 8 and the wrapped text. A head of 50 and a text of 100 make 158.
        height = size().height + 8 + text.size().height;
        // Only a title with this word gets a button. For others the height is complete here.
        if (note.title.find("豪杰") == std::string::npos)
            return;
        auto& go = add<Button>("btn_go.png");
        go.setAnchor(0.5f, 0.5f);
        // The button's middle is 45 below the end of the text. One that is 60 high leaves 15 above
        // it, and the 30 added to the height leave 15 below.
        go.setPosition(size().width / 2, -8 - text.size().height - 45);
        height += 30 + go.size().height;
    }
    float height;

private:
    CcbiGamenoteNoteItemLayout m_layout{*this};
};

struct Board final : ShadeLayer {
    Board()
    {
        m_layout.titleSprite.setPicture("gamenote_title02.png");
        // Of the layout's two sets of parts, this one is hidden and the other shown.
        m_layout.content_bg.hide();
        m_layout.btn_know.hide();
        m_layout.note_bg_2.show();
        m_layout.btn_ok.show();
        float height = 0;
        for (const auto& [title, text] :
            {std::pair{"灯还没点上", "渡口的灯架空着。先认认路，见见人。\n夜里冷，热包子在灶上，自己拿。"},
                {"限时豪杰 岳沉舟", "岳沉舟在客栈只住三天。每天头一次去请，不收元宝。"},
                {"雨季过江须知",
                    "水涨了两尺，船照开。过江的人请把钱放在船头的碗里，没有零钱的，放一句实话也行。"}}) {
            // The font sizes keep the defaults of Announcement.
            Announcement note;
            note.title = title;
            note.content = text;
            auto& item = m_layout.contentView.add<Note>(note);
            item.setAnchor(0.5f, 1);
            // Anchored by their upper edge, the notes go downwards from 0. If the first is 158
            // high, the second hangs at -176, with 18 between them.
            item.setPosition(m_layout.contentView.size().width / 2, -height);
            height += item.height + 18;
        }
        // The height is known only now that all notes are placed, so the scrolling area is set
        // after the loop.
        const Size content{m_layout.contentView.size().width, height};
        m_layout.scrollView.setContentSize(content);
        m_layout.descView.setSize(content);
        // Lifted by the whole height, so that the notes, placed from 0 down, fill the content from
        // its top to its bottom.
        m_layout.contentView.setPosition(content.width / 2, height);
        m_layout.scrollView.toTop();
    }

private:
    CcbiGamenoteGamenoteLayout m_layout{*this};
};

class Band final : public Node {
public:
    Band()
    {
        auto& text = m_layout.view_node.add<Label>(
            "今晚子时停船检修，约一个时辰，请各位侠客提前靠岸。", TextStyle(26, Color(255, 255, 255)));
        text.setOutline(Color(0, 0, 0), 2);
        text.setAnchor(0, 0.5f);
        // Anchored at its left edge, the text stands still, 60 from the start of the band.
        text.setPosition(60, m_layout.view_node.size().height / 2);
        setAnchor(0.5f, 0.5f);
    }

private:
    PublicUrgencyBroadcastLayout m_layout{*this};
};

const Sample board("look: announcements", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<Board>();
});
const Sample band("look: urgent news", [](Scene& scene) {
    showHomeLook(scene);
    scene.add<Band>().setPosition(scene.size().width / 2, scene.size().height / 2);
});

}
