/** Values that the program's companions on the same phone (a watch app, a widget) can read. */
export interface AppGroup {
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}
