#include "login/web_form.hpp"
#include "ui/loading.hpp"

void WebForm::Ask(WEBURL page, Query query, std::function<void(const Reply &)> answer) {
    PANEL_Loading::EnableShow(LOADING_TYPE::ONLY_CIRCLE);
    if (std::exchange(waits, true))
        return;
    get(*this, cWWWManager::Request(page, query), [this, answer](const HttpReply &reply) {
        waits = false;
        PANEL_Loading::StopLoading();
        answer(json_reply(reply.good ? reply.text : ""));
    });
}
