/*
 * Builds one set of tables and lends it to all callers.
 */
#include "server/Tables.h"

const server::Tables& server::tables() {
    static const Tables loaded;
    return loaded;
}
