/*
 * Makes one side of a Diffie-Hellman agreement and works out the shared secret with OpenSSL's big
 * numbers. lyndapi_dh_create picks the secret and computes 2 ^ secret modulo the prime;
 * lyndapi_dh_public gives that value out for the peer, and lyndapi_dh_agree raises the peer's
 * value to the same secret.
 */
#include "connection/KeyExchange.h"

#include <cstring>

#include "connection/Result.h"

namespace {

constexpr int longestPrime = 64;

BigNumber makeNumber(unsigned long value = 0) {
    BigNumber number(BN_new());
    BN_set_word(number.get(), value);
    return number;
}

// base ^ exponent modulo the prime. Null when it cannot be computed.
BigNumber power(const BIGNUM* base, const BIGNUM* exponent, const BIGNUM* prime) {
    const std::unique_ptr<BN_CTX, decltype(&BN_CTX_free)> scratch(BN_CTX_new(), BN_CTX_free);
    BigNumber result = makeNumber();
    const bool done = BN_mod_exp_mont_consttime(result.get(), base, exponent, prime, scratch.get(), nullptr);
    return done ? std::move(result) : nullptr;
}

// Big-endian without leading zero bytes, so a small value gives fewer bytes than the prime has.
// Whoever hashes the result depends on this form.
std::vector<uint8_t> bytesOf(const BIGNUM* number) {
    std::vector<uint8_t> bytes(BN_num_bytes(number));
    BN_bn2bin(number, bytes.data());
    return bytes;
}

// The largest value that takes part: 0, 1 and prime - 1 would give the secret away.
BigNumber largestAllowed(const BIGNUM* prime) {
    BigNumber largest(BN_dup(prime));
    BN_sub_word(largest.get(), 2);
    return largest;
}

}  // namespace

int lyndapi_dh_create(const char* prime, std::unique_ptr<tagLYNDDH>& dh) {
    if (!prime || !*prime) return LYND_BAD_ARGUMENT;
    BIGNUM* parsed = nullptr;
    // BN_hex2bn stops at the first character that is no hexadecimal digit and returns how many it
    // took: "17xz" gives 2 of 4 and is refused.
    const bool whole = BN_hex2bn(&parsed, prime) == static_cast<int>(std::strlen(prime));
    auto made = std::make_unique<tagLYNDDH>();
    made->prime.reset(parsed);
    if (!whole || BN_num_bytes(parsed) < 1 || BN_num_bytes(parsed) > longestPrime) return LYND_BAD_ARGUMENT;

    // Montgomery exponentiation needs an odd modulus.
    if (!BN_is_odd(parsed) || BN_is_negative(parsed) || BN_num_bits(parsed) < 3) return LYND_DH_GENERATE_FAILED;
    made->secret = makeNumber();
    if (!BN_priv_rand_range(made->secret.get(), largestAllowed(parsed).get())) return LYND_DH_GENERATE_FAILED;
    // The random number lies in 0 to prime - 3, and this makes it 1 to prime - 2: for 23, 0 to 20
    // become 1 to 21.
    BN_add_word(made->secret.get(), 1);
    made->open = power(makeNumber(2).get(), made->secret.get(), parsed);
    if (!made->open) return LYND_DH_GENERATE_FAILED;
    dh = std::move(made);
    return LYND_OK;
}

std::vector<uint8_t> lyndapi_dh_public(const tagLYNDDH& dh) {
    return bytesOf(dh.open.get());
}

std::vector<uint8_t> lyndapi_dh_agree(const tagLYNDDH& dh, const uint8_t* peer, int length) {
    const BigNumber theirs(BN_bin2bn(peer, length, nullptr));
    if (!theirs || BN_cmp(theirs.get(), BN_value_one()) <= 0 ||
        BN_cmp(theirs.get(), largestAllowed(dh.prime.get()).get()) > 0) {
        return {};
    }
    const BigNumber shared = power(theirs.get(), dh.secret.get(), dh.prime.get());
    return shared ? bytesOf(shared.get()) : std::vector<uint8_t>();
}
