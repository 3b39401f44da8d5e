/*
 * Plays a list of dramas one after the other, each a moving picture or a spoken line. next() takes
 * the row at m_told, raises that count and hands the row to play() or speak(). A tap, the back key
 * or the end of a picture leads to the next call, and after the last row the layer closes. The
 * jump button closes it at once, whatever is still to come.
 */
#include "game/Drama/DramaLayer.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "engine/Image.h"
#include "game/Game.h"
#include "utility/Effects.h"
#include "utility/Motion.h"

namespace {

constexpr std::string_view s_own = "1";  // In the columns of who speaks: the player.
constexpr Color s_noShade{0, 0, 0, 0};  // Each drama has its own.

}

DramaLayer::DramaLayer(Game& game, std::vector<int> dramas, Skippable skippable)
    : ShadeLayer(s_noShade)
    , m_game(game)
    , m_dramas(std::move(dramas))
    , m_shade(add<Fill>(Color{0, 0, 0, 255}, size()))
    , m_picture(add<Node>())
    , m_talk(add<Node>())
    , m_layout(m_talk)
{
    m_picture.setPosition(size().width / 2, size().height / 2);
    m_layout.jump_drama_btn.setVisible(skippable == Skippable::Yes);
    m_layout.jump_drama_btn.onTap([this] { skip(); });
    // The first drama starts during construction. An empty list would close the layer here, before
    // its close function is set, so tell() returns early for one.
    next();
}

void DramaLayer::goOn()
{
    if (!m_waits)
        next();
}

void DramaLayer::next()
{
    constexpr int s_usualShade = 170;
    if (m_told == m_dramas.size())
        return close();
    const auto& drama = table<data_drama_drama>()[m_dramas[m_told++]];
    const bool isPicture = drama.drama_type == 1;
    m_shade.setOpacity(float(drama.opacity.value_or(s_usualShade)) / 255);
    m_picture.removeChildren();
    m_talk.setVisible(!isPicture);
    // A picture without isSkip holds back taps until its animation ends; lines never wait.
    m_waits = isPicture && !drama.isSkip;
    isPicture ? play(drama) : speak(drama);
}

void DramaLayer::play(const data_drama_drama& drama)
{
    m_picture.add(
        ResMgr::createArma({.armaName = drama.anim, .finishFunc = life().bind([this, told = m_told] {
                                // If the player has tapped on, m_told is higher by now, and the
                                // late end of the old picture must not skip what is shown.
                                if (told == m_told)
                                    next();
                            })}));
}

void DramaLayer::speak(const data_drama_drama& drama)
{
    // cur_pos runs from 1 to 3; on a screen 640 wide, 1 stands at 128.
    constexpr float s_places[]{0.2f, 0.5f, 0.8f};
    const float x = size().width * s_places[drama.cur_pos - 1];
    const std::string name = drama.cur_name == s_own ? m_game.player.m_name
        : drama.cur_name.empty()                     ? common::getLanguageString("@wumingshi")
                                                     : drama.cur_name;
    // Asked before setText() replaces the old name, so that the body fades in for a new speaker
    // and not at each of his lines.
    const bool isNew = m_layout.cur_name.text() != name;
    const std::string picture = pictureOf(drama);
    Image& body = m_layout.cur_large;
    body.setVisible(!picture.empty());
    if (!picture.empty())
        body.setPicture("hero/large/" + picture + ".png");
    body.setMirrored(drama.cur_over == 1);
    body.setScale(float(drama.cur_scale) / 1000);
    // In hundred-thousandths of the screen: 5000 on a width of 640 makes 32.
    const Vec2 offset{
        size().width * float(drama.cur_offsetX) / 100000, size().height * float(drama.cur_offsetY) / 100000};
    body.setPosition(x + offset.x, m_layout.chat_name.position().y + 20 + offset.y);
    m_layout.chat_name.setPosition(x, m_layout.chat_name.position().y);
    m_layout.cur_name.setText(name);
    constexpr float s_narrowest = 190, s_ends = 62;
    Image& plate = m_layout.chat_name;  // A player's name may have twelve letters.
    // The name has to be set before this, as its width counts: 100 gives the least, 190, and 200
    // gives 262.
    plate.setSize(std::max(s_narrowest, m_layout.cur_name.size().width + s_ends), plate.size().height);
    m_layout.cur_name.setPosition(plate.size().width / 2, m_layout.cur_name.position().y);
    m_layout.intro.setText(drama.intro);
    if (isNew)
        fadeUp(body);
}

// The player's own hero looks as he is dressed.
std::string DramaLayer::pictureOf(const data_drama_drama& drama) const
{
    const Player& player = m_game.player;
    return drama.cur_large == s_own
        ? table<data_card_card>().get(player.m_gender == 1 ? 1 : 2).arr_body[player.m_class]
        : drama.cur_large;
}

void DramaLayer::skip()
{
    // Kept in the game and not in the layer, so it is still known after closing.
    m_game.get<StorySkips>().fight = true;
    close();
}
