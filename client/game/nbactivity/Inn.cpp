// The inn, where a tired hero sleeps behind the curtains and wakes with new stamina.
#include "network/messages/activity/inn.h"
#include "engine/Sound.h"
#include "game/nbactivity/Hall.h"
#include "utility/Effects.h"
#include "utility/TipLabel.h"

#include "layouts/nbhuodong/nbhuodong_scene.h"

namespace {

// Offers a sleep while the inn is open and plays it as a chain of timed steps. The reply to
// state() sets either the button or the opening hours; the reply to sleep() starts fallAsleep,
// which leads to dream and then wake. Each step starts the next by a timer or at the end of a
// fade, about 8 seconds in all, and the last one calls askAnew.
class InnPage final : public HallPage {
public:
    static auto asks() { return std::tuple(nbHuodong::state()); }

    explicit InnPage(const HallPlace& place)
        : HallPage(place)
    {
        // Enlarges for tall places but doesn't shrink for low ones: a height of 770 gives 1.1, and
        // 840 or more gives 1.2.
        const float scale = std::clamp(place.size.height / 700, 1.f, 1.2f);
        m_layout.bg2.setScale(scale);
        m_layout.girlSprite.setScale(scale);
        m_layout.restBtn.onTap(
            [this] { send(nbHuodong::sleep(), [this](const nbHuodong::sleep::Reply&) { fallAsleep(); }); });
    }
    ~InnPage() override { Sound::stop(m_welcome); }

    void show(const nbHuodong::state::Reply& state)
    {
        m_layout.restBtn.setVisible(state.open > 0);
        m_layout.hours.setVisible(state.open <= 0);
        // A nonzero m_welcome marks the greeting as started, so a later show() doesn't repeat it.
        // The destructor uses the same number to stop it.
        if (state.open > 0 && m_welcome == 0)
            m_welcome = ResMgr::playSfx("hotelMM", ResMgr::PERSION_SFX);
    }

private:
    void fallAsleep()
    {
        // Hidden for the whole animation, so that no second sleep can be tapped meanwhile. The
        // next show() decides whether it returns.
        m_layout.restBtn.hide();
        m_layout.leftLian.show();
        m_layout.rightLian.show();
        m_layout.girlSprite.run(fadeOut(500ms).then(call([this] {
            m_layout.girlSprite.hide();
            m_layout.night.show();
            m_layout.play("sleepAnim");
            after(2500ms, [this] { dream(); });
        })));
    }
    void dream()
    {
        for (const char* dream : {"p_kezhan_xiuxi_1", "p_kezhan_xiuxi_2"})
            m_layout.particleNode.add(ResMgr::createParticle(dream));
        after(2250ms, [this] { wake(); });
    }
    void wake()
    {
        show_tip_label("@CongratsStrGet", nbHuodong::sleep::gain);
        m_layout.particleNode.removeChildren();
        m_layout.play("getupAnim");
        after(2s, [this] {
            m_layout.girlSprite.show();
            m_layout.girlSprite.run(fadeIn(800ms).then(call([this] {
                // The night and the curtains stay until the fade has ended, so the girl appears in
                // front of an unchanged scene.
                m_layout.night.hide();
                m_layout.leftLian.hide();
                m_layout.rightLian.hide();
                askAnew();
            })));
        });
    }

    int m_welcome = 0;
    NbhuodongNbhuodongSceneLayout m_layout{*this};
};

const HallEntry<InnPage> entry(nbActivityShowType::KeZhan);

}
