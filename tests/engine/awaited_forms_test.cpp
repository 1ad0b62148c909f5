/*
 * Runs forty small routines, each with its own way of writing awaits, parameters or locals, and
 * checks the letters they leave in a log. The helper routines wait a frame before they touch their
 * parameter, so it must outlive the call that made it. The FORM macro keeps a routine, its source
 * text and its expected letters together. The test walks the table of these, lets each form end on
 * a new object, compares the log, then starts it again and destroys the object under it.
 */
#include "engine/scene/stage.hpp"
#include <gtest/gtest.h>
#include <map>

// Every way in which routines are awaited and given their parameters. A compiler that gets one wrong (g++ 12 does)
// destroys something twice or too early, which shows here and under the address sanitizer, long before a player sees it.

namespace {

using S = std::string;
S word(char c) { return S(40, c); } // too long to live inside the string object
// Owns heap memory by default, so T() and T{} as well as each element of std::vector<T>(3) bring a
// string that must be freed.
struct T {
    std::vector<S> s{word('t')};
};
struct Ctor {
    S s;
    explicit Ctor(S x) : s(std::move(x)) {}
};
struct Opt {
    S name;
    std::function<void(int)> done;
};
struct Msg {
    int nIDX = 0;
    S szGAMECODE;
};
struct Reply {
    bool ok = false;
    S text;
};
struct GetS : Result<S> {
    GetS() { set(word('g')); }
};

struct Forms : Component {
    S log, m_s = word('m'), url = word('u');
    bool flag = true;
    std::vector<Result<Reply>> asked;

    // Adds the last letter, so a text must have come through to its end: word('a') + "b" leaves a
    // b.
    void put(const S &s) { log += s.back(); }
    Routine s(S x) {
        co_await next_frame();
        put(x);
    }
    Routine t(T x) {
        co_await next_frame();
        put(x.s[0]);
    }
    Routine v(std::vector<T> x) {
        co_await next_frame();
        put(x.at(2).s[0]);
    }
    Routine vec(std::vector<S> x) {
        co_await next_frame();
        put(x[0]);
        put(x[1]);
    }
    Routine c(Ctor x) {
        co_await next_frame();
        put(x.s);
    }
    Routine o(Opt x) {
        co_await next_frame();
        put(x.name);
        // Forms 2, 4 and 20 give no function, and calling an empty std::function throws.
        if (x.done)
            x.done(7);
    }
    Routine f(std::function<void()> x) {
        co_await next_frame();
        x();
    }
    Routine i(int n) {
        co_await next_frame();
        log += std::to_string(n);
    }
    Routine ask(Msg m) {
        co_await next_frame();
        put(m.szGAMECODE);
    }
    // One result goes to the caller and one stays in asked; setting that one in update() gives the
    // reply to whoever awaits the other.
    Result<Reply> get(S) { return asked.emplace_back(); }
    Result<Reply> getc(const S &) { return asked.emplace_back(); }
    void send(Msg m) { put(m.szGAMECODE); }
    void update() override {
        // The list is taken out first, so a get() called while replies are handed out adds to a
        // new list and not to the one being walked.
        for (auto &r : std::exchange(asked, {}))
            r.set({true, word('r')});
    }

    struct Form {
        const char *expected, *code;
        Routine (Forms::*run)();
    };
// Takes the code as __VA_ARGS__ because it may hold commas. It makes the routine and its table
// entry; a new form must also be added to the list in all, or it is not run.
#define FORM(number, expected, ...)                                                                                    \
    Routine form##number() { __VA_ARGS__ }                                                                             \
    static constexpr Form entry##number{expected, #__VA_ARGS__, &Forms::form##number};
    // Forms 1 and 2 start their routine without awaiting it, so they wait two frames themselves to
    // let it write before they end. Form 4 passes p by copy, changes it and then moves it, which
    // must give ab.
    FORM(1, "q", start(f([this, l = word('q')] { log += l[0]; })); co_await next_frame(); co_await next_frame();)
    FORM(2, "a", start(o({.name = word('a')})); co_await next_frame(); co_await next_frame();)
    FORM(3, "a", Msg m{.szGAMECODE = word('a')}; co_await ask(m);)
    FORM(4, "ab", Opt p{.name = word('a')}; co_await o(p); p.name = word('b'); co_await o(std::move(p));)
    FORM(5, "r", Reply r = co_await get(url); log += r.text[0];)
    FORM(6, "r", Reply r; r = co_await get(url); log += r.text[0];)
    FORM(7, "t", T local; co_await next_frame(); log += local.s[0][0];)
    FORM(8, "r", auto [ok, text] = co_await get(url); log += text[0];)
    FORM(9, "r", auto r = co_await get(word('k')); log += r.text[0];)
    FORM(10, "r", auto r = co_await get(url + "?a=" + std::to_string(5)); log += r.text[0];)
    FORM(11, "r", auto r = co_await getc(url); log += r.text[0];)
    FORM(12, "a", auto r = s(word('a')); co_await std::move(r);)
    FORM(13, "y", bool b = flag && (co_await get(url)).ok; if (b) log += "y";)
    FORM(14, "cd", co_await (flag ? s(word('c')) : s(word('d'))); co_await (!flag ? s(word('c')) : s(word('d')));)
    FORM(15, "a", co_await ask(Msg{.szGAMECODE = word('a')});)
    FORM(16, "a", co_await ask({.szGAMECODE = word('a')});)
    FORM(17, "a", co_await ask({1, word('a')});)
    FORM(18, "ab", co_await c(Ctor(word('a'))); co_await c(Ctor{word('b')});)
    FORM(19, "qp", co_await f([this, l = word('q')] { log += l[0]; }); co_await f([this] { log += 'p'; });)
    FORM(20, "b", co_await o(Opt{word('b')});)
    FORM(21, "a7", co_await o({.name = word('a'), .done = [this](int n) { log += std::to_string(n); }});)
    FORM(22, "x", co_await s("a text that is long enough to stand on the heapx");)
    FORM(23, "b", co_await s(word('a') + "b");)
    FORM(24, "tt", co_await t(T()); co_await t(T{});)
    FORM(25, "a", co_await until([this, q = word('a')] {
             log += q[0];
             return true;
         });)
    FORM(26, "t", co_await v(std::vector<T>(3));)
    FORM(27, "ab", co_await vec({word('a'), word('b')});)
    FORM(
        28, "m1n2", for (auto &[k, q] : std::map<int, S>{{1, word('m')}, {2, word('n')}}) {
            // The map is a temporary that has to live through the whole loop, also while the
            // routine sleeps, as k and q refer into it. Its keys are in order, hence m1n2.
            co_await next_frame();
            log += q[0];
            log += std::to_string(k);
        })
    FORM(29, "y", if (flag && (co_await get(url)).ok) log += "y";)
    FORM(30, "r", if (auto r = co_await get(url); r.ok) log += r.text[0];)
    FORM(31, "ay", if (flag && (co_await s(word('a')), true)) log += "y";)
    FORM(32, "c", if (flag) co_await s(word('c')); else co_await s(word('d'));)
    FORM(33, "rg", log += (co_await get(url)).text[0]; log += (co_await GetS{})[0];)
    FORM(34, "a", send({.szGAMECODE = word('a')}); co_await next_frame();)
    FORM(35, "r", std::optional<Reply> r; r = co_await get(url); log += r->text[0];)
    FORM(36, "a", S q = word('a'); co_await until([&] {
             log += q[0];
             return true;
         });)
    FORM(37, "012", std::vector<Routine> many; for (int k = 0; k < 3; k++) many.push_back(i(k));
         for (auto &r : many) co_await std::move(r);)
    FORM(
        38, "ax",
        try {
            co_await s(word('a'));
            // Thrown after an await, so the routine must have come back inside the try block for
            // the x to be caught.
            throw std::runtime_error("x");
        } catch (std::exception &e) { log += e.what(); })
    FORM(
        39, "nnn", while (log.size() < 3) {
            if ((co_await get(url)).ok)
                log += "n";
        })
    FORM(40, "mmm", while (log.size() < 3) co_await s(m_s);)
    static constexpr Form all[]{entry1,  entry2,  entry3,  entry4,  entry5,  entry6,  entry7,  entry8,
                                entry9,  entry10, entry11, entry12, entry13, entry14, entry15, entry16,
                                entry17, entry18, entry19, entry20, entry21, entry22, entry23, entry24,
                                entry25, entry26, entry27, entry28, entry29, entry30, entry31, entry32,
                                entry33, entry34, entry35, entry36, entry37, entry38, entry39, entry40};
};

TEST(AwaitedForms, AllWork) {
    Stage stage{nullptr, {}, {}};
    for (const auto &form : Forms::all) {
        Object &o = stage.scene().add("forms");
        auto &forms = o.add_component<Forms>();
        Task t = forms.start((forms.*form.run)());
        // At most 30 frames, so a form that does not end fails by its log instead of hanging the
        // test.
        for (int n = 0; n < 30 && t.running(); n++)
            stage.frame(.01);
        EXPECT_EQ(forms.log, form.expected) << form.code;
        // Cut short anywhere, everything it holds is freed once (the sanitizer tells).
        forms.start((forms.*form.run)());
        // No frame has run since the second start, so a form that waits for one is destroyed
        // halfway. The log was compared before, as this run may add to it.
        o.destroy();
        stage.frame(.01);
    }
}

} // namespace
