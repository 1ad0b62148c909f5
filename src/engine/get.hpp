#pragma once
#include "engine/component.hpp"
#include "engine/http.hpp"

// Web requests of components and their routines:
//
//   HttpReply reply = co_await get({url});          // or keep it: auto page = get({url}); ... page.progress()
//   get(this, {url}, &PANEL_Login::OnReply, 5);     // void OnReply(HttpReply, int), dropped when this has died
//
// Replies come at the beginning of a frame, in the order of asking.

struct Download : Result<HttpReply> { // a reply that is on its way
    int request = 0;
    double progress() const; // 0 to 1
    void cancel() const;     // it never gets ready
};
Download get(HttpRequest);

int get(Part &owner, HttpRequest, std::function<void(HttpReply)>); // used by the next one; for http().cancel()
template <class C, class B, class... P, class... A>
requires std::derived_from<C, B>
int get(C *owner, HttpRequest request, void (B::*f)(HttpReply, P...), A... values) {
    return get(*owner, std::move(request),
               [owner, f, values...](HttpReply reply) { (static_cast<B *>(owner)->*f)(std::move(reply), values...); });
}

Http &http(); // the stage's own
