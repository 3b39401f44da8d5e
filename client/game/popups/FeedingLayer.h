// The screen on which something grows by others of its kind: five places for them around it, a list to choose
// from, an automatic choice, and what they would bring. Who grows derives from it:
//
//     class PetFeeding final : public FeedingLayer {
//     public:
//         PetFeeding(Game& game, ObjectId pet)
//             : FeedingLayer(game, game.get<PetModel>(), {.choose = "@SelectPet", .full = "@PetQuantityMax"})
//             , m_pet(pet)
//         {
//             showWho(ITEM_TYPE::chongwu, record().resId, record().cls);
//             refresh();
//         }
//
//     private:
//         std::vector<Food> foods() const override;
//         // Each ends in the first, or in miss() and the second. They ask() for what the server knows.
//         void preview(const std::vector<ObjectId>& chosen) override;  // show(), drop()
//         void feed(const std::vector<ObjectId>& chosen) override;     // showFed(), refresh()
//     };
//
// It opens over the running screen, by openPopup. The second tab, if there is one, has places of its own in
// the layout: `otherStage` around the picture, `other` over the panel, `otherButtons`; `growth` stays unless
// the tab hides it.
#pragma once

#include "constant/SfxName.h"
#include "game/owned/Store.h"
#include "game/popups/FoodPicker.h"
#include "rules/Steps.h"

#include "layouts/public/feeding.h"

class BaseLayer;

class FeedingLayer : public ShadeLayer {
public:
    struct Show {  // What plays when it has eaten.
        std::string flying = {};  // From each place to the one who grows.
        std::string below = {}, above = "zhuangbeiqianghua";
        std::string_view sound = SFX_NAME::u_xiakeqianghua;
    };
    struct Words {
        std::vector<std::string> tabs = {"@Intensify"};
        std::string choose;  // The title of the list.
        std::string full;  // Why the automatic choice adds nobody to five.
        std::string nobody;  // Why it finds nobody.
        bool backKeeps = true;  // See FoodPicker.
        Show show = {};
    };
    FeedingLayer(Game&, BaseStore&, Words);  // Where who grows is kept.

protected:
    struct Growth {
        Experience now, then;  // With the chosen food.
        int64_t limit = 0;  // From this level to the next.
        struct Value {
            std::string name, now, gain = {};
        };
        std::vector<Value> values;  // Up to four.
        int64_t silver = 0;  // What it costs.
        std::optional<int64_t> gained = {};  // Experience, where it doesn't come from the chosen food.
        std::string_view end = {};  // Why there is no next level.
    };
    std::string_view endAt(int level, int highest) const;  // For who can't outgrow the player.

    // What may be eaten; what the automatic choice takes first stands in front.
    virtual std::vector<Food> foods() const = 0;
    virtual void preview(const std::vector<ObjectId>& chosen) = 0;
    virtual void feed(const std::vector<ObjectId>& chosen) = 0;
    // Asked before food is chosen, by the player or automatically. Tells why not.
    virtual bool mayGrow(bool /*automatically*/) const { return true; }
    virtual int64_t room() const { return std::numeric_limits<int64_t>::max(); }  // Up to the last level.
    virtual void tabChosen(int) { }  // From 0. The first shows itself.

    void showWho(ITEM_TYPE, int id, int cls = 0);
    void show(const Growth&);
    void showFed(const Growth&);  // The food is gone, and this is what has become of it.
    void celebrate(bool levelUp);
    void refresh();  // Forgets chosen food that isn't there any more, and asks for the preview.
    void drop();  // Nothing is chosen any more.
    void miss(const Failure&);  // What is lost is looked at again once the store knows more than is shown.
    // The player waits for the answer. Of what is asked because an answer was lost he sees nothing, and it
    // changes nothing once he has asked for something else.
    template <class M, class Answered, class Failed> void ask(M message, Answered answered, Failed failed)
    {
        if (!m_isRepeating) {
            m_asked++;
            return m_game.server.send(
                std::move(message), *this, std::move(answered), [this, failed](const Failure& failure) {
                    m_isRepeating = !failure.isNews();
                    failed(failure);
                    m_isRepeating = false;
                });
        }
        m_game.server.poll(
            std::move(message), *this,
            [this, answered, asked = m_asked](const typename M::Reply& reply) {
                if (asked == m_asked)
                    answered(reply);
            },
            [this, failed, asked = m_asked](Failure failure) {
                failure.text.clear();
                if (asked == m_asked)
                    failed(failure);
            });
    }

    int tab() const { return m_tab; }
    void openTab(int);  // The first is open by itself.
    const std::optional<Growth>& growth() const { return m_growth; }  // Nothing before the first one.

    Game& m_game;

private:
    void bindTabs(int first);
    void chooseTab(int);
    void openList();
    void chooseAutomatically();
    void eat();
    void lookAgain();
    void showFood();
    void draw(Seconds time);
    Vec2 heart() const;  // Of who grows.

    const Words m_words;
    BaseLayer& m_frame;
    int m_tab = 0;
    std::vector<ObjectId> m_chosen;
    std::vector<Food> m_eating;
    std::optional<Growth> m_growth;
    bool m_isMissing = false;  // An answer.
    bool m_isRepeating = false;
    int m_asked = 0;  // So many times.
    int m_misses = 0;  // Since something was shown.
    int m_later = 0;
    bool m_storeHasChanged = true;  // Since then, too.

protected:
    PublicFeedingLayout m_layout;
};
