#pragma once
#include <arpa/inet.h>
#include <csignal>
#include <openssl/ssl.h>
#include <openssl/x509.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

namespace engine {

/// For tests: a server that answers one connection with a certificate signed only by itself.
class Impostor {
public:
    Impostor()
    {
        listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address = {};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        listen(listener, 1);
        thread = std::thread([this] { Answer(); });
    }
    ~Impostor()
    {
        End();
        close(listener);
    }
    int port = 0;
    /// Whether the client has sent a request in spite of the certificate. To be called after the client has connected.
    bool WasTrusted()
    {
        End();
        return wasTrusted;
    }

private:
    void End()
    {
        shutdown(listener, SHUT_RDWR);
        if (thread.joinable()) thread.join();
    }
    void Answer()
    {
        std::signal(SIGPIPE, SIG_IGN); // a client that rejects the certificate hangs up while this server writes
        EVP_PKEY* key = EVP_EC_gen("P-256");
        X509* certificate = X509_new();
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_NAME_add_entry_by_txt(X509_get_subject_name(certificate), "CN", MBSTRING_ASC,
            reinterpret_cast<const unsigned char*>("localhost"), -1, -1, 0);
        X509_set_issuer_name(certificate, X509_get_subject_name(certificate));
        X509_set_pubkey(certificate, key);
        X509_sign(certificate, key, EVP_sha256());
        SSL_CTX* context = SSL_CTX_new(TLS_server_method());
        SSL_CTX_use_certificate(context, certificate);
        SSL_CTX_use_PrivateKey(context, key);
        SSL* tls = SSL_new(context);
        const int connection = accept(listener, nullptr, nullptr);
        SSL_set_fd(tls, connection);
        char request[100];
        wasTrusted = SSL_accept(tls) == 1 && SSL_read(tls, request, sizeof request) > 0;
        SSL_free(tls);
        close(connection);
        SSL_CTX_free(context);
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    int listener = -1;
    bool wasTrusted = false;
    std::thread thread;
};

} // namespace engine
