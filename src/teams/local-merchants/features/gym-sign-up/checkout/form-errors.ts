interface FieldErrors {
  paymentMethodId?: { message?: string };
  terms?: object;
}

/** The first choice that is missing, in the order of the page. */
export function firstFormError({ paymentMethodId, terms = {} }: FieldErrors): string | undefined {
  const [term] = Object.values(terms) as ({ message?: string } | undefined)[];
  return paymentMethodId?.message ?? term?.message;
}
