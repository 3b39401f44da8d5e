// The player's pets: those that follow a hero first, then those with an active fate, and the rest by
// aptitude, class and level.
#pragma once

#include "game/owned/Store.h"

class PetModel final : public Store<getPetList> {
public:
    explicit PetModel(Game&);
    static double getCellValue(const PetRecord&);

    static bool maySell(const PetRecord&);
    static bool isFood(
        const PetRecord&);  // Whether it may go for another: be fed to it, or needed for its advance.

    // What a kind gives to the heroes whom it loves, behind the words that name them: "跟随主角 攻击+6%".
    // Nothing for a kind that loves nobody.
    static std::string getPetYuanFenStrByTabId(
        int kind, int cls, bool showMax = false);  // Without the words.
    static PetRecord getInitPetDataById(int kind);  // As it would come to somebody who hasn't got it.

private:
    void raise(const PetRecord&);
};
