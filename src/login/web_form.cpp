/*
 * Sends a form's request and passes on only the answer that still counts, with unanswered and
 * newest as its memory.
 */
#include "login/web_form.hpp"
#include "ui/loading.hpp"

void WebForm::Ask(WEBURL page, Query query, std::function<void(const Reply &)> answer) {
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    const HttpRequest request = cWWWManager::Request(page, query);
    newest = request.url;
    if (!unanswered.insert(newest).second)
        return;
    get(*this, request, [this, answer, sent = newest](const HttpReply &page) {
        const Reply reply = json_reply(page.good ? page.text : "");
        // An entry is gone once another request was accepted; a refusal counts only for the
        // newest.
        if (!unanswered.erase(sent) || (!accepted(reply) && sent != newest))
            return;
        if (accepted(reply))
            unanswered.clear();
        PANEL_Loading::StopLoading();
        answer(reply);
    });
}
