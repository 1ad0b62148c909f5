#pragma once
#include "engine/motion/routine.hpp"

// The Facebook platform, as the host of a phone's client offers it. Where there is none, as on a desktop, the player is
// told so, and nothing counts as done.
class Facebook {
  public:
    static Facebook &get();
    static inline Facebook &(*host)() = nullptr; // gives the platform, where there is one
    using Ids = std::vector<std::string>;
    struct Post {
        std::string name, description, picture, link;
    };

    virtual ~Facebook() = default;
    virtual Result<bool> Initialize() = 0; // false: the login that it remembered is no longer good
    virtual bool IsLoggedIn() const = 0;
    virtual Result<bool> LogIn() = 0; // false: refused, or the player has changed his mind
    virtual void LogOut() = 0;
    virtual std::string UserId() const = 0;
    virtual Result<Ids> Friends() = 0;
    virtual Result<bool> PostToFeed(const Post &) = 0;
    virtual Result<std::string> FeedShare(const Post &) = 0; // in Facebook's own dialog; what that reports
    virtual void ActivateApp() {}                            // counts a start of the client
    virtual Result<Ids> AppRequest(const std::string &message, const Ids &to = {}) = 0; // whom the player has chosen

  protected:
    template <class T> static Result<T> known(T value) {
        Result<T> result;
        result.set(std::move(value));
        return result;
    }
};
