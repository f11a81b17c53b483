/** The app's root makes room for the keyboard, which therefore covers nothing that the app draws. */
export const useKeyboardHeight = () => 0;
