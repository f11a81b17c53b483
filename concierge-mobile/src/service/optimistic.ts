/** Takes back optimistic cache edits when their request fails. */
export const undoOnFailure = (request: Promise<unknown>, ...edits: { undo(): void }[]): Promise<unknown> =>
  request.catch(() => {
    for (const edit of edits) edit.undo();
  });
