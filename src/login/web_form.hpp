#pragma once
#include "ui/popup_panel.hpp"
#include "web/www_manager.hpp"
#include <set>

// A form that the web server decides on. Its answer may come long after the circle has gone, and belongs to what was
// sent, whatever the fields hold by then. Until it comes the same is not sent again: the button only brings the circle
// back. What was corrected goes out at once. Then the first of both that is accepted counts, and a refusal of the old
// one says nothing.
class WebForm : public PopupPanel {
  protected:
    //   Send(WEBURL::REQ_FIND_PASSWORD, {{"id", id}}, &PANEL_FindPassword::ShowResult, id);
    // calls ShowResult(Reply, std::string id); the reply is empty where no usable one has come.
    template <class C, class... P, class... A>
    void Send(WEBURL page, Query query, void (C::*answer)(const Reply &, P...), A... values) {
        Ask(page, query,
            [this, answer, values...](const Reply &reply) { (static_cast<C *>(this)->*answer)(reply, values...); });
    }

  private:
    std::set<std::string> unanswered;
    std::string newest;
    void Ask(WEBURL, Query, std::function<void(const Reply &)> answer);
};
