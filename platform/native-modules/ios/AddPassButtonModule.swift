import ExpoModulesCore
import PassKit

public class AddPassButtonModule: Module {
  public func definition() -> ModuleDefinition {
    Name("AddPassButton")

    View(AddPassButtonView.self) {
      Events("onAdd")
    }
  }
}

class AddPassButtonView: ExpoView {
  private let button = PKAddPassButton(addPassButtonStyle: .black)
  let onAdd = EventDispatcher()

  required init(appContext: AppContext? = nil) {
    super.init(appContext: appContext)
    button.addTarget(self, action: #selector(add), for: .touchUpInside)
    addSubview(button)
  }

  override func layoutSubviews() {
    super.layoutSubviews()
    button.frame = bounds
  }

  @objc private func add() {
    onAdd()
  }
}
