/** When the current member day (Vellora) runs, or the next one between two of them. Both bounds are instants. */
export interface VelloraPeriod {
  velloraPeriodStart?: string;
  velloraPeriodEnd?: string;
}
