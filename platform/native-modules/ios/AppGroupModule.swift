import ExpoModulesCore

public class AppGroupModule: Module {
  private let preferences = (Bundle.main.object(forInfoDictionaryKey: "AppGroupIdentifier") as? String)
    .flatMap { UserDefaults(suiteName: $0) }

  public func definition() -> ModuleDefinition {
    Name("AppGroup")

    AsyncFunction("setItem") { (key: String, value: String) in
      self.preferences?.set(value, forKey: key)
    }

    AsyncFunction("removeItem") { (key: String) in
      self.preferences?.removeObject(forKey: key)
    }
  }
}
