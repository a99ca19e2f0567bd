package ru.vornet.phone;

import java.io.IOException;
import java.net.InetAddress;
import java.net.Socket;
import java.util.Arrays;
import javax.net.ssl.HttpsURLConnection;
import javax.net.ssl.SSLSocket;
import javax.net.ssl.SSLSocketFactory;

/** Refuses SSLv3 and TLSv1. */
final class SafeSocketFactory extends SSLSocketFactory {

    private final SSLSocketFactory system = HttpsURLConnection.getDefaultSSLSocketFactory();

    private static Socket harden(Socket socket) {
        if (socket instanceof SSLSocket secure) {
            secure.setEnabledProtocols(
                Arrays.stream(secure.getEnabledProtocols())
                    .filter((name) -> !name.equals("SSLv3") && !name.equals("TLSv1"))
                    .toArray(String[]::new)
            );
        }
        return socket;
    }

    @Override
    public String[] getDefaultCipherSuites() {
        return system.getDefaultCipherSuites();
    }

    @Override
    public String[] getSupportedCipherSuites() {
        return system.getSupportedCipherSuites();
    }

    @Override
    public Socket createSocket() throws IOException {
        return harden(system.createSocket());
    }

    @Override
    public Socket createSocket(Socket socket, String host, int port, boolean autoClose) throws IOException {
        return harden(system.createSocket(socket, host, port, autoClose));
    }

    @Override
    public Socket createSocket(String host, int port) throws IOException {
        return harden(system.createSocket(host, port));
    }

    @Override
    public Socket createSocket(String host, int port, InetAddress from, int fromPort) throws IOException {
        return harden(system.createSocket(host, port, from, fromPort));
    }

    @Override
    public Socket createSocket(InetAddress host, int port) throws IOException {
        return harden(system.createSocket(host, port));
    }

    @Override
    public Socket createSocket(InetAddress host, int port, InetAddress from, int fromPort) throws IOException {
        return harden(system.createSocket(host, port, from, fromPort));
    }
}
