/*
 * Runs the program with DevClient and returns its result as exit code.
 */
#include "dev/dev_client.hpp"

int main(int count, char **words) { return run_program<DevClient>(count, words); }
