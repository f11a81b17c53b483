/** A credit that the member can spend at places of the neighborhood. */
export interface UserCredit {
  /** In dollars. */
  value: number;
  expirationDate?: string;
  type?: string;
  category?: string;
}
