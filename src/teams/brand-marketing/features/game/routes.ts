declare module '@core/services/navigation/route-params' {
  interface RouteParamMap {
    /** The member day's trivia game. `SundrelTile` leads to the current one. */
    Sundrel: { gameId: string };
  }
}

export {};
