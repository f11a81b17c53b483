/**
 * The service's memory. Each subsystem keeps its own piece under its own name and makes it on first use,
 * so that no file lists them all and a test gets a fresh world by making a new one.
 */
export class World {
  private readonly pieces = new Map<string, unknown>();

  /** `now` is the service's clock, so that seed data can be dated relative to it. */
  constructor(readonly now: () => Date = () => new Date()) {}

  piece<T>(name: string, make: () => T): T {
    if (!this.pieces.has(name)) this.pieces.set(name, make());
    return this.pieces.get(name) as T;
  }

  /** What the service holds now, for a test that ends by reading it. */
  read(name: string): unknown {
    return this.pieces.get(name);
  }

  clear() {
    this.pieces.clear();
  }
}

/** The same world with its clock at another moment. */
export const worldAt = (world: World, moment: string): World =>
  Object.create(world, { now: { value: () => new Date(moment) } });

/** A subsystem's piece of the world: `const rent = piece('rent', makeRent)`, then `rent(world)`. */
export function piece<T>(name: string, make: (world: World) => T): (world: World) => T {
  return (world) => world.piece(name, () => make(world));
}
