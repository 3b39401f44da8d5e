/*
 * Holds off touches with invisible masks, guards taps against repetition and shows short messages
 * looked up by number. The masks are kept in Shown, which survives their being removed by somebody
 * else. The general mask and the guidance mask have one slot each, while the masks of waiting
 * screens collect in a list until all are removed together.
 */
#include "utility/ResMgr.h"

#include "constant/Looks.h"
#include "constant/NoticeKey.h"
#include "data/BannedWords.h"
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "data/data_message_message.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Notices.h"
#include "engine/Stage.h"
#include "sdk/CSDKShell.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

namespace ResMgr {

namespace {

// A layer that somebody else may have taken off the screen meanwhile.
class Shown {
public:
    void put(std::unique_ptr<Node> layer, Node* on, int z)
    {
        // The old layer goes even if there turns out to be no parent for the new one, which is
        // then dropped.
        remove();
        Node* parent = on ? on : Stage::get().scene();
        if (!parent)
            return;
        m_layer = &parent->add(std::move(layer), z);
        // m_layer is a bare pointer that may outlive its node. m_life expires with the node, so it
        // must be asked before the pointer is used.
        m_life = m_layer->life().watch();
    }
    void remove()
    {
        if (!m_life.expired())
            m_layer->remove();
        m_life.reset();
    }

private:
    Node* m_layer = nullptr;
    std::weak_ptr<const char> m_life;
};

Shown s_mask, s_guidanceMask;
std::vector<Shown> s_waitingMasks;

constexpr Color clear{0, 0, 0, 0};

std::unique_ptr<Node> clearMask(std::string_view notice = {})
{
    // With an alpha of 0 the mask paints nothing but still claims every touch.
    return std::make_unique<MaskLayer>(MaskLayer::Params{.color = clear, .notice = std::string(notice)});
}

}

void createMaskLayer(Node* node)
{
    s_mask.put(clearMask(NoticeKey::REMOVE_MASKLAYER), node, MASK_LAYER_ZORDER);
}

void removeMaskLayer()
{
    s_mask.remove();  // On a scene that is still to come it hears no notice.
    Notices::post(NoticeKey::REMOVE_MASKLAYER);
}

void createTutoMask(Node* node)
{
    s_guidanceMask.put(clearMask(), node, TUTO_MASK_ZORDER);
}

void removeTutoMask()
{
    s_guidanceMask.remove();
}

void createBefTutoMask(Node* node)
{
    // Each call adds another mask and replaces none, so several screens can wait at once.
    s_waitingMasks.emplace_back().put(clearMask(), node, BEF_MASK_ZORDER);
}

void removeBefLayer()
{
    for (Shown& mask : std::exchange(s_waitingMasks, {}))
        mask.remove();
}

void setControlBtnEvent(
    Button& button, std::function<void()> action, std::string_view sound, Seconds interval)
{
    button.setSound(sound);
    button.setInterval(interval);
    button.onTap(std::move(action));
}

void setNodeEvent(NodeEvent event)
{
    // Shared, so that every copy of the handler knows the same last tap. It starts far in the
    // past, so the first tap passes even when the clock is near 0.
    const auto last = std::make_shared<double>(-1000);
    TouchHandler handler;
    handler.began = [area = event.tableViewRect](const Touch& touch) {
        return area && !area->contains(touch.at) ? Touched::No : Touched::Claimed;
    };
    handler.ended = [last, event](const Touch& touch) {
        const double now = Clock::steady();
        // A refused tap doesn't move the time on. With 150ms, taps at 0, 100 and 200ms count as
        // yes, no, yes, as the third is measured from the first.
        if (touch.dragged || !event.node.holds(touch.at) || now - *last < double(event.maxInterval.count()))
            return;
        *last = now;
        // The call may remove the node and with it this handler, so the function is copied out
        // first.
        const auto call = event.touchFunc;
        call();
    };
    event.node.setTouchHandler(std::move(handler));
}

void delayFunc(Seconds wait, std::function<void()> then, Node* node)
{
    // With neither a node nor a running scene there is nobody to wait, and the function never
    // runs.
    if (Node* owner = node ? node : Stage::get().scene())
        owner->after(wait, std::move(then));
}

bool checkSensitiveWord(std::string_view text)
{
    // Empty text and text of nothing but spaces are refused as well as banned words.
    return text.find_first_not_of(' ') == text.npos || holdsBannedWord(text);
}

static std::string unknown(int64_t id)
{
    // A number without a row is shown itself, so that a missing entry can be told from the tip.
    return common::getLanguageString("@cuo") + std::to_string(id);
}

void showMsg(int64_t message, Seconds delay)
{
    const auto* row = table<data_message_message>().find(message);
    show_tip_label(row ? row->text : unknown(message), delay);
}

void showErr(int64_t code, std::string_view suffix)
{
    const auto* row = table<data_error_error>().find(code);
    show_tip_label(row ? row->prompt + std::string(suffix) : unknown(code));
}

bool isHighEndDevice()
{
    // Worked out at the first call and kept. Other platforms count as strong, and so does an
    // Android phone that doesn't report its memory; 1000 passes, 999 doesn't.
    static const bool s_high = [] {
        if (Device::platform() != "android")
            return true;
        const Json memory = CSDKShell::get().GetDeviceInfo()["totalMemory"];
        return !memory || memory.integer() >= 1000;
    }();
    return s_high;
}

}
