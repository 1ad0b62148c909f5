#include "client.hpp"
#include <cstdio>

int main(int count, char **words) {
    try {
        return Client(Options::parse({words + 1, words + count})).run();
    } catch (const std::exception &e) {
        std::fprintf(stderr, "%s\n", e.what());
        return 1;
    }
}
