import { type Context, createContext, useContext } from 'react';

/** A context whose value can be handed to a sheet, which is drawn outside the tree of the screen that opens it. */
export function createBridgedContext<Value extends object>(missingMessage: string) {
  const context = createContext<Value | null>(null);
  return { Bridge: context, useValue: () => useRequired(context, missingMessage) };
}

function useRequired<Value>(context: Context<Value | null>, missingMessage: string): Value {
  const value = useContext(context);
  if (value === null) throw new Error(missingMessage);
  return value;
}
