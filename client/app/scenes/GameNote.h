// The notice board before the login: a list of notices of which at most one is open.
#pragma once

#include "network/messages/version.h"
#include "utility/ShadeLayer.h"

#include "layouts/ccbi/gamenote/gamenote.h"

class GameNote : public ShadeLayer {
public:
    explicit GameNote(const std::vector<VersionNotice>&);
    ~GameNote() override;

    void setCallBackFun(std::function<void()> call) { m_closed = std::move(call); }
    void close() override;

private:
    class Item;

    void toggle(size_t index);
    void arrange();

    CcbiGamenoteGamenoteLayout m_layout;
    std::vector<Item*> m_items;
    std::function<void()> m_closed;
};
