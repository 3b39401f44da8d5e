/*
 * Puts a dialog in place of a real payment. While a TrialStore lives, CSDKShell passes requests to
 * a Till, whose buttons choose the outcome. For a payment, now or later, the server is told first,
 * and its answer decides whether the chosen event or a failure is reported. The destructor takes
 * the hook away again.
 */
#include "game/TrialStore.h"

#include "engine/Stage.h"
#include "game/common.h"
#include "sdk/CSDKShell.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/shop/trial_store.h"

namespace {

constexpr auto s_later = 30s;  // Long enough to go elsewhere meanwhile.

class Till final : public ShadeLayer {
public:
    Till(TrialStore::TellServer tellServer, const Json& request, CSDKShell::EventCallback told)
        : m_tellServer(std::move(tellServer))
        , m_order(request["orderId"].text())
        , m_told(std::move(told))
        , m_frame(addFrame({500, 412}))
        , m_layout(m_frame)
    {
        m_layout.productLabel.setText(request["productName"].text());
        m_layout.priceLabel.setText(common::getLanguageCoin(request["coins"].number()));
        m_layout.payBtn.onTap([this] { pay({}, "SDKMESDKCOM_PAY_SUCCESS"); });
        m_layout.laterBtn.onTap([this] { pay(s_later, "SDKMESDKCOM_PAY_WAITCHECK"); });
        m_layout.failBtn.onTap([this] { end("SDKMESDKCOM_PAY_FAILED"); });
        m_layout.cancelBtn.onTap([this] { back(); });
        popUp(m_frame);
    }

protected:
    // Leaving the dialog also answers, so the caller isn't left waiting.
    void back() override { end("SDKMESDKCOM_PAY_CANCEL"); }

private:
    void pay(std::chrono::seconds later, const char* event)
    {
        end(m_tellServer(m_order, later) ? event : "SDKMESDKCOM_PAY_FAILED");
    }
    void end(const char* event)
    {
        // Copied first: m_told belongs to the dialog that close() ends, and the call comes after
        // it.
        const auto told = m_told;
        close();
        told(event);
    }

    const TrialStore::TellServer m_tellServer;
    const std::string m_order;
    const CSDKShell::EventCallback m_told;
    Node& m_frame;
    ShopTrialStoreLayout m_layout;
};

}

TrialStore::TrialStore(TellServer tellServer)
{
    // Above all that the game shows, as a phone's store is.
    CSDKShell::setTill(
        [tellServer = std::move(tellServer)](const Json& request, CSDKShell::EventCallback told) {
            // The Till gets its own copy of tellServer, as this handler may serve several
            // requests.
            Stage::get().overlay().add<Till>(tellServer, request, std::move(told));
        });
}

TrialStore::~TrialStore()
{
    CSDKShell::setTill({});
}
