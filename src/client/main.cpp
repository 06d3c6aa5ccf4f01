#include <cstdio>
#include <cstring>

int main(int argc, char** argv)
{
    if (argc > 1 && std::strcmp(argv[1], "--version") == 0) {
        std::puts("yondel 3.28");
        return 0;
    }
    std::puts("usage: run [--version]");
    return 2;
}
