declare module 'react-native-web/dist/exports/UIManager' {
  const UIManager: {
    measure(node: Element, callback: (...box: number[]) => void): void;
    measureInWindow(node: Element, callback: (...box: number[]) => void): void;
    measureLayout(node: Element, relativeTo: Element, fail: () => void, callback: (...box: number[]) => void): void;
  };
  export default UIManager;
}

declare module 'react-native-web/dist/modules/modality' {
  export function getModality(): string;
}

declare module 'react-native-web/dist/modules/useResponderEvents/ResponderSystem' {
  export function attachListeners(): void;
  export function addNode(id: number, node: Element, config: object): void;
  export function removeNode(id: number): void;
}
