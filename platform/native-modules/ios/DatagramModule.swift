import ExpoModulesCore
import Network

public class DatagramModule: Module {
  public func definition() -> ModuleDefinition {
    Name("Datagram")

    // Sends one packet and resolves to the first that comes back, both as Base64.
    AsyncFunction("exchange") { (packet: String, host: String, port: Int, timeoutMs: Int, promise: Promise) in
      guard let content = Data(base64Encoded: packet), let number = NWEndpoint.Port("\(port)") else {
        promise.reject("ERR_DATAGRAM", "The packet or the port is invalid")
        return
      }
      let connection = NWConnection(host: NWEndpoint.Host(host), port: number, using: .udp)
      connection.start(queue: .global())
      connection.receiveMessage { answer, _, _, error in
        connection.cancel()
        if let answer {
          promise.resolve(answer.base64EncodedString())
        } else {
          promise.reject("ERR_DATAGRAM", error?.localizedDescription ?? "No answer")
        }
      }
      connection.send(content: content, completion: .contentProcessed { _ in })
      // Ends the wait above with an error.
      DispatchQueue.global().asyncAfter(deadline: .now() + .milliseconds(timeoutMs)) { connection.cancel() }
    }
  }
}
