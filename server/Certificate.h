#pragma once

#include <openssl/ssl.h>

#include <memory>
#include <string>

namespace server {

// A certificate for this machine's own addresses. It is made anew at each start, so that no key has to be stored
// or shipped with the game. It is valid for any date, so that a wrong clock does no harm.
class Certificate {
public:
    Certificate();

    EVP_PKEY* key() const { return key_.get(); }
    X509* get() const { return certificate_.get(); }
    std::string text() const;  // for those who are to trust it

private:
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key_;
    std::unique_ptr<X509, decltype(&X509_free)> certificate_;
};

}  // namespace server
