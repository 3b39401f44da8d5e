/*
 * Keeps each player's letters in two boxes, hands them out in pages and tells the heartbeat how
 * many are unread. Sending puts a letter at the end of its box and lets the oldest go; listing
 * reads from the end and sets the unread count to zero.
 */
#include "server/game/Mails.h"

#include "data/data_mail_mail.h"
#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Days.h"
#include "server/game/Latest.h"
#include "server/game/owned/Team.h"

namespace {

constexpr size_t s_page = 10;
constexpr size_t s_most = 100;  // Of each kind. Older ones go.

struct Mails {
    static constexpr auto part = "mails";
    struct Box {
        std::vector<Mail::Entry> mails;  // The oldest first; daysAgo is the day on which it came.
        int unread = 0;
        void fields(auto& field)
        {
            field("mails", mails);
            field("unread", unread);
        }
    };
    // Both boxes share this number. It only grows, so within a box a smaller id is an older
    // letter, which paging relies on.
    int lastId = 0;
    std::map<Mail::Kind, Box> boxes;

    void fields(auto& field)
    {
        field("lastId", lastId);
        field("boxes", boxes);
    }
};

Mail::Page list(Role& role, const Mail::getMailList& message)
{
    Mails::Box& box = role.get<Mails>().boxes[message.kind == Mail::Battle ? Mail::Battle : Mail::System];
    box.unread = 0;
    Mail::Page page{.total = int(box.mails.size())};
    // With ids 1 to 25, `after` 0 brings 25 to 16, and `after` 16 brings 15 to 6.
    for (auto mail = box.mails.rbegin(); mail != box.mails.rend() && page.mails.size() < s_page; ++mail)
        if (message.after == 0 || mail->id < message.after) {
            page.mails.push_back(*mail);
            // Only the copy is changed; the box keeps the day itself, or the age would be wrong
            // tomorrow.
            page.mails.back().daysAgo = Days::ago(mail->daysAgo);
        }
    return page;
}

const Handler handler(list);
const Adds<HeartReply> unread([](Role& role, HeartReply& heart) {
    auto& boxes = role.get<Mails>().boxes;
    heart.mails->battle = boxes[Mail::Battle].unread;
    heart.mails->system = boxes[Mail::System].unread;
});

}

MailValue::MailValue(Role& role)
    : Mail::Value{.type = Player, .cls = leader(role).cls, .text = role.name()}
{
}

MailValue::MailValue(const RewardTriple& thing)
    : Mail::Value{.type = Thing, .thing = thing.type, .id = thing.id, .count = thing.num}
{
}

MailValue::MailValue(std::string text)
    : Mail::Value{.type = Text, .text = std::move(text)}
{
}

void sendMail(Role& role, Letter letter, std::vector<MailValue> values)
{
    if (role.isMadeUp())
        return;  // Nobody reads them.
    const auto kind = Mail::Kind(table<data_mail_mail>()[int(letter)].type);
    auto& mails = role.get<Mails>();
    Mails::Box& box = mails.boxes[kind];
    addLatest(box.mails,
        Mail::Entry{kind, int(letter), Days::today(), {values.begin(), values.end()}, ++mails.lastId},
        s_most);
    // A full box loses a letter for each new one, so no more than 100 can be unread.
    box.unread = std::min(box.unread + 1, int(s_most));
}
