/*
 * Gives a sound, a figure and a picture a button each, and loads them when tapped, so that what is
 * seen and heard is what the resources hold at that moment.
 */
#include "game/settings/TestUpgradeLayer.h"

#include "engine/Image.h"
#include "utility/Effects.h"
#include "utility/Motion.h"

TestUpgradeLayer::TestUpgradeLayer()
    : m_frame(addFrame({604, 560}))
    , m_layout(m_frame)
{
    m_layout.testMusic.onTap([] { ResMgr::playSfx("u_testmusic"); });
    m_layout.testAnim.onTap([this] {
        // Emptied first, or repeated taps would pile figures up.
        m_layout.animNode.removeChildren();
        Figure::forget();  // So that it is read anew.
        m_layout.animNode.add(ResMgr::createArma({.armaName = "yanlong"}));
    });
    m_layout.testRes.onTap([this] {
        m_layout.spriteNode.removeChildren();
        m_layout.spriteNode.add<Image>("testanim/bixiejiandian1.png").setAnchor(0.5f, 0.5f);
    });
    m_layout.tag_close.onTap([this] { close(); });
    popUp(m_frame);
}
