// Part of every program that is built with the sanitizers; in a library it would not be asked.
//
// The address sanitizer misreads the thread memory of graphics drivers, which are loaded while the program runs,
// and its search for leaks then ends in a crash.
extern "C" const char* __asan_default_options() {
    return "intercept_tls_get_addr=0:print_suppressions=0";
}

// Mesa's drivers keep what they take as they start. What the game loses is still found.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libgallium\nleak:libEGL_mesa\n";
}
