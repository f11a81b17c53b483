import { SheetCore, type SheetCoreProps } from './core/SheetCore';

/** A sheet of part of the screen's height: information, help, a form. Closed until code opens it. */
export function SheetPartial(props: SheetCoreProps) {
  return <SheetCore {...props} />;
}
