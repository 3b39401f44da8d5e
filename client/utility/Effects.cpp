/*
 * Creates figures that report their events and their end, turns and shakes nodes, and finds the
 * files of sounds. A figure's callbacks go through one gate, which drops them when the owner is
 * gone and keeps their exceptions from the figure. Turning and shaking are actions that run on the
 * node itself.
 */
#include "utility/Effects.h"

#include "data/data_shake_shake.h"
#include "engine/Log.h"
#include "engine/Stage.h"
#include "utility/GameAudio.h"

namespace ResMgr {

std::unique_ptr<Figure> createArma(Arma given)
{
    // Stands in for a missing owner: it lasts as long as the program, so such callbacks never
    // expire.
    static const Life s_always;
    auto made = std::make_unique<Figure>(given.armaName);
    Figure& figure = *made;
    const auto tell = [owner = (given.owner ? given.owner->life() : s_always).watch()](
                          const std::function<void()>& call) {
        if (call && !owner.expired())
            guarded(call);
    };
    // Both handlers share the settings. Owner and name have been read above, before this moves
    // them away.
    const auto arma = std::make_shared<const Arma>(std::move(given));
    figure.event.connect([tell, arma](const std::string& event) {
        if (event == arma->frameTag)
            tell(arma->frameFunc);
    });
    figure.completed.connect([tell, arma, &figure] {
        // A movement without the event still gets its frameFunc, once and before the end.
        if (!figure.count(arma->frameTag))
            tell(arma->frameFunc);
        // frameFunc may have removed the figure, for instance with its screen; then the end isn't
        // told.
        if (figure.gone())
            return;
        // A loop completes again and again. It is left alone, and finishFunc isn't called.
        if (figure.playing()) {
            if (arma->finishFunc)
                logOnce("an end is awaited, but the figure loops: " + arma->armaName);
            return;
        }
        if (!arma->isRetain)
            figure.remove();
        tell(arma->finishFunc);
    });
    // After the handlers are connected, so that they miss nothing.
    figure.play(arma->playIndex);
    return made;
}

std::unique_ptr<Figure> createParticle(std::string_view name)
{
    return createArma({.armaName = std::string(name), .isRetain = true});
}

void flipCard(Node& card, std::function<void()> changeFace, Seconds half)
{
    const float whole = card.scaleY();  // The width may be on its way from an earlier turn.
    // The width shrinks to 0.01, the face changes, and the width grows back to the scale of the
    // height. So a card must have the same scale both ways.
    card.run(scaleTo(0.01f, whole, half)
                 .ease(Ease::In)
                 .then(call(std::move(changeFace)))
                 .then(scaleTo(whole, half).ease(Ease::Out)));
}

void shakeScr(Node& node, int64_t shakeId)
{
    const auto* row = table<data_shake_shake>().find(shakeId);
    if (!row)
        return;
    // At least 1, as the time is divided by it below.
    const float start = float(row->start_time), interval = float(std::max(1, row->interval));
    // In milliseconds: a start of 100, an interval of 50 and 4 directions give 300.
    const float length = start + interval * float(row->arr_dir.size());
    node.stopActions();  // Two shakes at once would throw it twice as far.
    // A shake that was stopped halfway has left the node off its place.
    node.setPosition({});
    node.run(over(Seconds(length / 1000), [=, ways = row->arr_dir](Node& it, float part) {
        const float time = part * length - start;
        // No offset before the start, nor at the very end, where the index would be one past the
        // last direction; so the node ends at zero.
        const Values<int> way = time < 0 || part == 1 ? Values<int>() : ways[size_t(time / interval)];
        // Directions are thousandths of the node's size: -5 on a width of 640 gives -3.2.
        it.setPosition(float(way[0]) * it.size().width / 1000, float(way[1]) * it.size().height / 1000);
    }));
}

static std::string fileOf(std::string_view name, std::string_view folder)
{
    std::string file = "sound/" + std::string(folder) + "/" + std::string(name);
    return name.ends_with(".mp3") ? file : file + ".mp3";
}

int playSfx(std::string_view name, std::string_view folder)
{
    return GameAudio::playSound(fileOf(name, folder));
}

int playVoice(std::string_view hero)
{
    return GameAudio::palyHeroDub(fileOf(hero, PERSION_SFX));
}

std::string getSound(std::string_view music)
{
    return "sound/" + std::string(music) + ".mp3";
}

}
