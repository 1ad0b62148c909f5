#pragma once
#include "engine/device/http.hpp"
#include "engine/scene/component.hpp"

// Web requests of components and their routines:
//
//   HttpReply reply = co_await get({url});          // or keep it: auto page = get({url}); ... page.progress()
//   get(this, {url}, &PANEL_Login::OnReply, 5);     // void OnReply(HttpReply, int), dropped when this has died
//
// Replies come at the beginning of a frame, in the order of asking.

Http &http(); // the stage's own

template <class T = HttpReply> struct Download : Result<T> { // what is on its way
    int request = 0;
    double progress() const { return http().progress(request); } // 0 to 1
    void cancel() const { http().cancel(request); }              // it never gets ready
};
// `read` turns the reply into what the caller wants.
template <class F> auto get(HttpRequest request, F read) {
    Download<std::decay_t<std::invoke_result_t<F, HttpReply>>> download;
    download.request = http().start(
        std::move(request), [result = Result(download), read](HttpReply reply) { result.set(read(std::move(reply))); });
    return download;
}
inline Download<> get(HttpRequest request) { return get(std::move(request), std::identity{}); }

int get(Part &owner, HttpRequest, std::function<void(HttpReply)>); // used by the next one; for http().cancel()
template <class C, class B, class... P, class... A>
    requires std::derived_from<C, B>
int get(C *owner, HttpRequest request, void (B::*f)(HttpReply, P...), A... values) {
    return get(*owner, std::move(request),
               [owner, f, values...](HttpReply reply) { (static_cast<B *>(owner)->*f)(std::move(reply), values...); });
}
