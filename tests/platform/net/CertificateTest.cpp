#include "NetTest.h"

#include "platform/data/Files.h"
#include "platform/net/HttpClient.h"
#include "platform/net/SocketPipe.h"
#include "platform/net/WebSocket.h"

#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <cstdlib>

using namespace platform;

namespace
{
// A key and a certificate for "localhost", signed by nobody else.
struct Identity
{
    Identity()
    {
        X509_set_version(certificate, X509_VERSION_3);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* name = X509_get_subject_name(certificate);
        const auto* text = reinterpret_cast<const unsigned char*>("localhost");
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, text, -1, -1, 0);
        X509_set_issuer_name(certificate, name);
        X509_EXTENSION* hosts = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(certificate, hosts, -1);
        X509_EXTENSION_free(hosts);
        X509_sign(certificate, key, EVP_sha256());
    }
    ~Identity()
    {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }

    std::string Pem() const
    {
        BIO* text = BIO_new(BIO_s_mem());
        PEM_write_bio_X509(text, certificate);
        char* bytes = nullptr;
        const long size = BIO_get_mem_data(text, &bytes);
        const std::string pem(bytes, static_cast<size_t>(size));
        BIO_free(text);
        return pem;
    }

    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
};

// Shakes hands with everyone who trusts it, and opens a websocket.
class SecureServer
{
public:
    explicit SecureServer(const Identity& identity)
    {
        SSL_CTX_use_certificate(_context.native_handle(), identity.certificate);
        SSL_CTX_use_PrivateKey(_context.native_handle(), identity.key);
        asio::co_spawn(_thread.Context(), Serve(), asio::detached);
    }
    ~SecureServer() { _thread.Stop(); }

    std::string Host(const std::string& name) const
    {
        return name + ':' + std::to_string(_acceptor.local_endpoint().port());
    }

private:
    using Stream = websocket::stream<beast::ssl_stream<beast::tcp_stream>, false>;

    awaitable<void> Serve()
    {
        while (true)
        {
            Stream stream(co_await _acceptor.async_accept(use_awaitable), _context);
            boost::system::error_code error;
            auto handle = asio::redirect_error(use_awaitable, error);
            co_await stream.next_layer().async_handshake(asio::ssl::stream_base::server, handle);
            if (!error)
                co_await stream.async_accept(handle);
        }
    }

    asio::ssl::context _context{asio::ssl::context::tls_server};
    IoThread _thread;
    tcp::acceptor _acceptor{_thread.Context(), {asio::ip::address_v4::loopback(), 0}};
};

class CertificateTest : public NetTest
{
protected:
    std::string Connect(const std::string& host)
    {
        std::string result;
        WebSocket socket("wss://" + host + '/');
        socket.onOpened = [&] { result = "opened"; };
        socket.onError = [&](const std::string& error) { result += error; };
        socket.Connect();
        EXPECT_TRUE(RunUntil([&] { return !result.empty(); }));
        return result;
    }

    Identity identity;
    SecureServer secure{identity};
};

TEST_F(CertificateTest, OnlyTrustedOnesOfThatHostAreTaken)
{
    const HttpCall call = HttpClient::Send(HttpRequest::Get("https://" + secure.Host("localhost")));
    EXPECT_TRUE(RunUntil([&] { return call.IsDone(); }));
    EXPECT_NE(call.Answer().error.find("certificate"), std::string::npos) << call.Answer().error;
    EXPECT_NE(Connect(secure.Host("localhost")).find("certificate"), std::string::npos);

    const std::string trusted = testing::TempDir() + "trusted.pem";
    Files::Write(trusted, identity.Pem());
    setenv("SSL_CERT_FILE", trusted.c_str(), 1);
    EXPECT_TRUE(Connect(secure.Host("localhost")).starts_with("opened"));
    EXPECT_NE(Connect(secure.Host("127.0.0.1")).find("certificate"), std::string::npos);
    unsetenv("SSL_CERT_FILE");
}
}
