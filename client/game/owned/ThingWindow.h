// What windows about one thing share: how they open, what they have room for, and how the thing is taken off.
#pragma once

#include "game/owned/FormationModel.h"
#include "game/owned/ThingView.h"

// An own thing's window opens once its stores are loaded, that of another player's at once. `find` gives what
// it tells of, or nothing.
template <class Window, class... Stores, class Thing>
void openThing(Game& game, const ThingView& view, std::optional<Thing> (*find)(Game&, const ThingView&),
    std::function<void()> closed)
{
    const auto make = [&game, view, find]() -> std::unique_ptr<Window> {
        const auto thing = find(game, view);
        return thing ? std::make_unique<Window>(game, view, *thing) : nullptr;
    };
    if (view.lineUp)
        openPopup(make(), std::move(closed));
    else
        openLoaded<Stores...>(game, make, closed);
}

// Where the window tells of the thing. Below that of another player stand no buttons.
inline Node& placeOfContent(Node& place, const ThingView& view)
{
    if (view.lineUp) {
        place.setPosition(0, 28);
        place.setSize(place.size().width, place.size().height + 76);
    }
    return place;
}

// The red dot on its place has led here: something in the bag would serve its wearer better.
template <class Things> bool hasBetter(Game& game, ObjectId id)
{
    const auto& own = game.get<Things>().get(id);
    return game.get<FormationModel>().lineUp().hasBetter(own.pos, own.subpos);
}

// Closes a window as soon as its thing isn't any more what the window tells. After a lost answer that is
// known only later.
template <class Things, class State>
void closeWhenChanged(Game& game, ShadeLayer& window, State state, std::invoke_result_t<State> before)
{
    const auto look = [&window, state, before] {
        if (window.visible() && state() != before)
            window.close();
    };
    game.get<Things>().changed.connect(window, look);
    look();
}

template <class Things> void takeOff(Game& game, ShadeLayer& window, ObjectId id)
{
    const auto isWorn = [&game, id] { return game.get<Things>().get(id).pos != 0; };
    if (!isWorn())
        return window.close();
    const auto& own = game.get<Things>().get(id);
    game.server.send(
        formation::putOnEquip(own.pos, own.subpos, {}), window,
        [&window](const FormationReply&) { window.close(); },
        [&game, &window, isWorn](const Failure& failure) {
            failure.alert();
            closeWhenChanged<Things>(game, window, isWorn, true);
        });
}
