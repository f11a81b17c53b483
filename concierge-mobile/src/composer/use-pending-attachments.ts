import { useAppDispatch } from '@core/features/store/hooks';
import type { RootState } from '@core/features/store/slices';
import type { LocalFile } from '@platform/file-picker/types';
import { createSelector } from '@reduxjs/toolkit';
import { useSelector, useStore } from 'react-redux';
import { useConciergeToast } from '../provider/host-contexts';
import {
  addPendingAttachments,
  removePendingAttachments,
  selectConcierge,
  selectCurrentConversationId,
  updatePendingAttachments,
} from '../state';
import type { PendingAttachment } from '../types';

const MAX_ATTACHMENTS = 10;
const MAX_MEGABYTES = 10;

export type PendingAttachments = ReturnType<typeof usePendingAttachments>;

const selectPendingAttachments = createSelector(
  [(state: RootState) => selectConcierge(state).pendingAttachments, selectCurrentConversationId],
  (attachments, currentId) => attachments.filter(({ conversationId }) => conversationId === currentId),
);

/** What will go with the next message of the current chat. */
export function usePendingAttachments() {
  const dispatch = useAppDispatch();
  const toast = useConciergeToast();
  const list = useSelector(selectPendingAttachments);
  const store = useStore<RootState>();
  const conversationId = useSelector(selectCurrentConversationId);
  const chatNumber = useSelector((state) => selectConcierge(state).chatNumber);

  return {
    list,
    add(files: LocalFile[]) {
      const fresh = files.filter(({ uri }) => !list.some(({ id }) => id === uri));
      const accepted = fresh
        .filter(({ size }) => size <= MAX_MEGABYTES * 2 ** 20)
        .slice(0, MAX_ATTACHMENTS - list.length);
      if (accepted.length < fresh.length)
        toast.show(`You can send up to ${MAX_ATTACHMENTS} photos of ${MAX_MEGABYTES} MB each.`, 'warning');
      // A link may have opened another chat while the member was picking.
      const isOnScreen = selectConcierge(store.getState()).chatNumber === chatNumber;
      dispatch(addPendingAttachments({ files: accepted, conversationId: isOnScreen ? undefined : conversationId }));
    },
    remove: (ids: string[]) => void dispatch(removePendingAttachments(ids)),
    update: (ids: string[], changes: Pick<PendingAttachment, 'uploadState' | 'uploadProgress'>) =>
      void dispatch(updatePendingAttachments({ ids, ...changes })),
  };
}
