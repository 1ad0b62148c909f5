#include "engine/device/get.hpp"
#include "engine/device/options.hpp"
#include "engine/scene/stage.hpp"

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
