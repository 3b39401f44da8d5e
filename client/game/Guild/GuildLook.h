// What the samples of the guild stand on.
#pragma once

#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Row.h"
#include "engine/Sample.h"
#include "engine/Stage.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/SampleParts.h"
#include "game/ScreenBars.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"

#include "layouts/guild/guild_window_scene.h"

using common::getLanguageString;

// Builds the scene on which the guild samples stand: frames at top and bottom, a place for tabs
// below the top, and a sample player's values in the bars. The bars given here choose frames, top
// height and background, and an empty background leaves the picture out. A derived scene first
// builds its tabs on subTop and then calls content() for the room that is left.
struct GuildBars {
    std::string top = "public/top_frame", bottom = "guild/guild_bottom_frame";
    float topHeight = 72;
    std::string background = "ui_common/common_bg.png";
};

struct GuildLook : Scene {
    explicit GuildLook(const GuildBars& bars = {})
        : game(SampleGame::get())
        , front(add(std::make_unique<Node>(), 3))
        , frame(front)
        , top(frame.topNode)
        , bottom(frame.bottomNode)
        , subTop(add(std::make_unique<Node>(), 2))
    {
        game.player.m_level = 42;
        game.player.m_battlepoint = 186520;
        top.setSize(size().width, bars.topHeight);
        Layout(top, bars.top);
        Layout(bottom, bars.bottom);
        subTop.setAnchor(0, 1);
        // Anchored at its upper left corner, so tabs grow downwards from the top bar: with a scene
        // of 960 and a bar of 72 that corner is at 888.
        subTop.setPosition(0, size().height - bars.topHeight);
        if (!bars.background.empty())
            add<Image>(bars.background).cover({size().width, subTop.position().y});
        add<ScreenBars>(game, top, bottom);
        // Whatever top frame is chosen has to contain a node of this name, because the result is
        // used unchecked.
        showNews(*top.find("broadcast_tag"));
    }
    // Measures what lies between tabs and bottom frame: with subTop at 888, tabs of 60 and a
    // bottom of 100 it starts at 100 and is 728 high. Without tabs there is no dividing line. Each
    // call adds new nodes.
    Node& content()
    {
        Node& place = add(std::make_unique<Node>(), 1);
        const float end = subTop.position().y - subTop.size().height;
        place.setPosition(0, bottom.size().height);
        place.setSize(size().width, end - bottom.size().height);
        if (subTop.size().height > 0) {
            Node& line = add(std::make_unique<Node>(), 1);
            line.setPosition(0, end);
            Layout(line, "public/sub_top_line");
        }
        return place;
    }

private:
    static void showNews(Node& band)
    {
        Row& line = band.add<Row>();
        line.setPosition(14, 15);
        line.setAnchor(0, 0.5f);
        for (const auto& [text, color] :
            {std::pair{"恭喜", Color(255, 255, 255)}, {"叶红绫", Color(217, 179, 234)},
                {"在侠客招募中获得", Color(255, 255, 255)}, {"岳沉舟", Color(255, 213, 106)}})
            line.add<Label>(text, textStyle("banner")).setColor(color);
    }

protected:
    Game& game;

private:
    Node& front;
    GuildGuildWindowSceneLayout frame;

protected:
    // These refer into frame, which itself stands on front, so they have to be declared after
    // both.
    Node &top, &bottom, &subTop;
};

// The guild's land, as what popups are opened over.
void showGuildLand();
