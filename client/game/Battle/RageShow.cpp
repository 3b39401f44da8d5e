/*
 * Shows the moment before a rage skill. prepareRage can be called ahead to have the name's picture
 * loaded. showRage first clears the signs from where the hero and the caption will stand, then
 * starts sound, darkness, hero, figures and name together. It waits for none of them: each runs
 * its own course, and the name removes itself.
 */
#include "game/Battle/RageShow.h"

#include "data/data_atk_number_time_time.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_special_special.h"
#include "engine/Image.h"
#include "game/Battle/BattleField.h"
#include "game/Battle/BattleSigns.h"
#include "utility/Effects.h"
#include "utility/Things.h"

namespace {

void playAt(BattleField& field, std::string_view figure, Vec2 at, int z)
{
    auto shown = ResMgr::createArma({.armaName = std::string(figure)});
    shown->setPosition(at);
    field.stage().add(std::move(shown), z);
}

std::string pictureOf(const std::string& name)
{
    return "image_name/rage_image/" + name + ".png";
}

// The name slams down, stands, and is swept away.
void dropName(BattleField& field, const std::string& skill, Vec2 at, float scale)
{
    auto name = std::make_unique<Image>(pictureOf(skill));
    auto ground = std::make_unique<Image>("da_nuqi_bg.png");
    ground->setAnchor(0.5f, 0.5f);
    // The ground is a child of the name at -1, so it lies behind the letters and shares their
    // scaling and moving.
    ground->setPosition(name->size().width / 2 + 30, name->size().height / 2);
    name->add(std::move(ground), -1);
    name->setAnchor(0.5f, 0.5f);
    name->setPosition(at);
    name->setScale(4);
    // From four times its size it shrinks to scale in 100 ms, stands for 800 ms and leaves in 200
    // ms, 1.1 seconds in all. Once it has landed it goes down to the plain Captions layer.
    name->run(scaleTo(scale, 100ms)
                  .ease(Ease::In)
                  .then(call([&shown = *name] { shown.setZ(BattleField::Captions); }))
                  .then(delay(800ms))
                  .then(moveBy({-600, 0}, 200ms).with(fadeOut(200ms)))
                  .then(removeSelf()));
    field.stage().add(std::move(name), BattleField::Captions + 2);  // It falls over the last total damage.
}

}

void prepareRage(const data_battleskill_battleskill& skill)
{
    // Not every skill has a picture for its name; without one the rest of the show still runs.
    if (skill.rageSpriteName)
        Pictures::get(pictureOf(*skill.rageSpriteName));
}

void showRage(BattleField& field, BattleCard& actor, const data_battleskill_battleskill& skill,
    const data_special_special& times)
{
    const Vec2 middle = field.points().middle(), stand{middle.x, field.size().height / 6};
    // anger_posy is in thousandths of the field's height, counted from the middle: 100 on a field
    // of 960 puts the caption 96 above it.
    const Vec2 caption = middle
        + Vec2{0, float(table<data_atk_number_time_time>()[1].anger_posy) / 1000 * field.size().height};
    const auto time = [](int ms) { return Seconds(float(ms) / 1000); };

    // His face and the skill's name are read from the first moment.
    BattleSigns::clearCard(actor);
    // A strip 260 wide around the hero's stand, from y 0 to one card's height beyond it.
    BattleSigns::clear(field.stage(), {stand.x - 130, 0, 260, stand.y + cardSize.height});
    // The whole width of the field, 60 to each side of the caption's line, because the name sweeps
    // across it.
    BattleSigns::clear(field.stage(), {0, caption.y - 60, field.size().width, 120});

    const std::string& voice = ResMgr::getCardData(actor.entry().id).battleSound;
    if (!voice.empty())
        ResMgr::playSfx(voice, ResMgr::PERSION_SFX);
    ResMgr::playSfx("skill_nuqidonghua", ResMgr::SKILL_SFX);
    field.darken(100ms, 1s, actor.place());
    actor.stepOut(stand, {time(times.rage_bigger), time(times.rage_stay), time(times.rage_smaller)});
    playAt(field, "dazhaoshifang", stand, BattleField::Acting + 1);
    playAt(field, "nuqiji_zi", caption, BattleField::Effects + 10);
    if (skill.rageSpriteName)
        dropName(field, *skill.rageSpriteName, caption, float(times.fontRate) / 1000);
}
