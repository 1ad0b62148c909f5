/*
 * Makes the stage's Http on first use and sends requests through it; a reply reaches its handler
 * only while the asking Part lives.
 */
#include "engine/get.hpp"
#include "engine/options.hpp"
#include "engine/stage.hpp"

Http &http() {
    auto &own = stage().http;
    if (!own)
        own = std::make_unique<Http>(setting("user_agent"));
    return *own;
}

int get(Part &owner, HttpRequest request, std::function<void(HttpReply)> answer) {
    return http().start(std::move(request), [owner = Weak(owner), answer = std::move(answer)](HttpReply reply) {
        if (owner)
            stage().guard([&] { answer(std::move(reply)); });
    });
}
