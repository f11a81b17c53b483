declare const answer: unique symbol;

/** A query or fragment text that knows the form of its answer. */
export type ContentDocument<Answer> = string & { readonly [answer]?: Answer };

/** Gives a document text the type of its answer. */
export const graphql = <Answer>(text: string) => text as ContentDocument<Answer>;
