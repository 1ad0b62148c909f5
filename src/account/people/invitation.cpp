/*
 * Runs the invitation as one coroutine: a login if needed, one request to pick friends, a second
 * to invite those picked.
 */
#include "account/people/invitation.hpp"
#include "core/config.hpp"
#include "core/text_tables.hpp"
#include "login/facebook.hpp"
#include "ui/dialogs/log_out.hpp"
#include "ui/scroll_message.hpp"

Routine invite_facebook_friends(bool tell_if_cancelled) {
    using enum LTEXTUIIDX;
    if (Config::getInt(CONFIGIDX::FACEBOOKLOGIN_BEFORE) == 0)
        co_return offer_log_out(M_FACEBOOKINVITE);
    Facebook &facebook = Facebook::get();
    if (!facebook.IsLoggedIn() && !co_await facebook.LogIn())
        co_return;
    const Facebook::Ids chosen = co_await facebook.AppRequest("Select Friends");
    if (chosen.empty())
        co_return;
    // An empty answer here means that nothing was sent. That is told only if tell_if_cancelled is
    // set, a success in either case.
    const bool sent = !(co_await facebook.AppRequest("Invite", chosen)).empty();
    if (sent || tell_if_cancelled)
        PANEL_ScrollMessage::ShowMessage({LTEXTUI::get(sent ? FB_INVITE_SUCCESS : FB_INVITE_CANCLE)});
}
