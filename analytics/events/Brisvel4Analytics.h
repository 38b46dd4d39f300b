#pragma once

#include "analytics/events/QelYADAnalytics.h"

#include <cstdint>

namespace game
{
// The game's four families of events: which parameters each allows, and where their values come from.
class Brisvel4Analytics : public QelYADAnalytics
{
public:
    enum class EIngameMode
    {
        UNKNOWN = 0,
        STAGE = 1,
        ROYAL = 1,
    };
    static constexpr int currentSeason = 1;
    static constexpr std::string_view USER_ID_KEY = "QelYADAnalytics.UserId";
    static constexpr std::string_view CREATED_KEY = "QelYADAnalytics.Created";

    using QelYADAnalytics::QelYADAnalytics;
    Brisvel4Analytics& SetParam(ParamsName name, std::string_view value);
    Brisvel4Analytics& SetParam(ParamsName name, int64_t value)
    {
        return SetParam(name, std::to_string(value));
    }
    Brisvel4Analytics& SetEnableParam(ParamsName name);
    Brisvel4Analytics& SetEnableParams(std::span<const ParamsName> names);

    // ---- Filled events. Each throws std::invalid_argument for a name of another family.
    static Brisvel4Analytics CreateLog(EventName name) { return Brisvel4Analytics(name); } // A bare event.
    static Brisvel4Analytics CreatePaymentLog(EventName name);
    static Brisvel4Analytics CreateRetentionLog(EventName name); // Bare from the second time in a run on.
    static Brisvel4Analytics CreateIngameLog(EventName name);

    // ---- Payment. A product without a row in the table is not reported.
    static void SendShopOpened();
    static void SendShopSelected(int paymentId);
    static void SendShopPaid(int paymentId);
    static void SendOfferOpened();
    static void SendOfferSelected(int paymentId);
    static void SendOfferPaid(int paymentId);

    // ---- Retention
    static void SendAppInitialized();
    static void SendGameServerLogin();
    static void SendLobbyOpened() { CreateRetentionLog(EventName::RTAPPWRD).SendLog(); }
    static void SendIngameStarted() { CreateRetentionLog(EventName::RTAPPPLY).SendLog(); }
    static void SendIngameFinished() { CreateRetentionLog(EventName::RTAPPEND).SendLog(); }

    // ---- In-game
    static void SendIngameClear(EIngameMode mode, int stage);
    static void SendIngameFailure(EIngameMode mode, int stage);
    static void SendIngameCancelled(EIngameMode mode, int stage);

    // ---- What later events carry
    static void UpdateFrom(std::string_view place);
    static void UpdateCurrentCash();
    static void ClearUsedIngameItems();
    static void UpdateLoginPastDays();
    static std::string GetUserId(); // The id in the model, else the last one that this device has seen.
    static int GetLoginPastDays();  // Days between the last two logins; -1 while unknown.

    // ---- Given by the interface, not used by the game
    static Brisvel4Analytics CreateSocialLog(EventName name);
    static void SendAwakenMessageSent() { CreateSocialLog(EventName::SCMSGWKU).SendLog(); }
    static void SendEventMessageSent() { CreateSocialLog(EventName::SCMSGEVT).SendLog(); }
    static void SendGameInvitedMessageSent() { CreateSocialLog(EventName::SCMSGIVT).SendLog(); }
    static void SendFriendStageReversalMessageSent() { CreateSocialLog(EventName::SCMSGSTG).SendLog(); }
    static void SendGroupInvitedMessageSent() { CreateSocialLog(EventName::SCMSGGIV).SendLog(); }
    static void SendHeartGiftMessageSent() { CreateSocialLog(EventName::SCMSGGHT).SendLog(); }
    static void SendHeartRequestMessageSent() { CreateSocialLog(EventName::SCMSGRHT).SendLog(); }
    static void SendHeartRecievedMessageSent() { CreateSocialLog(EventName::SCMSGTHT).SendLog(); }
    static void SendPostedSNS() { CreateSocialLog(EventName::SCMSGPST).SendLog(); }
    static void UpdateSocialFrom(std::string_view place);
    static void AddUsedIngameItem(int itemId);

private:
    static Brisvel4Analytics CreateFamilyLog(EventName name, std::span<const ParamsName> beyondTheUsual);
    static void SendProduct(EventName name, int paymentId, bool isPaid);
    static void SendIngameEnd(EventName name, EIngameMode mode, int stage);

    Brisvel4Analytics& SetUnlessEmpty(ParamsName name, std::string_view value);
    Brisvel4Analytics& SetAccount();
    Brisvel4Analytics& SetLoginPastDays();
    Brisvel4Analytics& SetProgress();
};
}
