// Part of every program that is built with the sanitizers.

// The leak check reads what threads keep in libraries that were loaded late, the graphics driver for one. It guesses
// where that lies, and by one heap in 256 it guesses wrong, reads anywhere and ends the program after its last test.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
