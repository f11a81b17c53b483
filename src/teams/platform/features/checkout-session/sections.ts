interface CheckoutSection {
  types: readonly string[];
  /** The copy key of its heading. */
  header?: 'addressTitle' | 'payWith';
}

/** What a session can ask for, in the order of the screen. */
const sections: readonly CheckoutSection[] = [
  { types: ['PAYMENT_SUMMARY'] },
  { types: ['DELIVERY'], header: 'addressTitle' },
  { types: ['CREDIT', 'ZELK_POINT', 'ZELK_CASH', 'PAYMENT_METHOD'], header: 'payWith' },
  { types: ['TERMS_AND_CONDITIONS'] },
];

/** Whatever else a session asks for, this version can't draw. */
export const configuredCheckoutTypes: ReadonlySet<string> = new Set(sections.flatMap(({ types }) => types));

export default sections;
