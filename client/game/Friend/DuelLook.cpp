// How a duel between friends has ended.
#include "engine/Figure.h"
#include "engine/Sample.h"
#include "utility/ShadeLayer.h"

#include "layouts/friend/friend_win.h"
#include "layouts/huodong/yabiao_lost.h"

namespace {

template <class Layout> struct Result final : ShadeLayer {
    Result() { m_layout.fighters.show({"燕归来", 186520}, {"摆渡的老周头家的小满", 201300}); }
    Layout m_layout{*this};
};

void hold(Figure& figure, float frame)
{
    figure.stop();
    figure.showFrame(frame);
}

const Sample won("look: duel, won", [](Scene& scene) {
    Sample::all().at("Battle: what seldom happens")(scene);
    auto result = std::make_unique<Result<FriendFriendWinLayout>>();
    Node& title = result->m_layout.tag_title_anim;
    for (const std::string_view name : {"zhandoushengli", "zhandoushengli_zi"}) {
        auto& figure = title.add<Figure>(name);
        figure.setPosition(title.size().width / 2, title.size().height);
        hold(figure, 60);
    }
    openPopup(std::move(result));
});
const Sample lost("look: duel, lost", [](Scene& scene) {
    Sample::all().at("Battle: what seldom happens")(scene);
    auto result = std::make_unique<Result<HuodongYabiaoLostLayout>>();
    hold(result->m_layout.title, 58);
    result->m_layout.gains.hide();
    openPopup(std::move(result));
});

}
