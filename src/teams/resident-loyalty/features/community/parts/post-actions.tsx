import { useTask } from '@app/shared/tasks/use-task';
import { isNotFound } from '@core/services/errors/error-checks';
import { Button } from '@kit/controls/buttons/Button';
import { ImageViewer } from '@kit/images/ImageViewer';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { showToast } from '@kit/toasts/show-toast';
import { Heading } from '@kit/typography/families';
import { createContext, type ReactNode, use, useState } from 'react';
import { showFailure } from '../../../parts/service-page';
import { useFeedsClient } from '../access';

/** Trying again doesn't help with a post that was removed while it was on screen. */
export const showPostFailure = (error: unknown, title: string) =>
  showFailure(isNotFound(error) ? 'This post was removed.' : title);

interface Report {
  activityId: string;
  onReported?: () => void;
}

interface PostActions {
  openPhotos: (photos: string[], index: number) => void;
  askToReport: (report: Report) => void;
}

const PostActionsContext = createContext<PostActions>({ openPhotos: () => {}, askToReport: () => {} });

export const usePostActions = () => use(PostActionsContext);

/** The photo viewer and the question before a report. One for each screen, because a list reuses its rows. */
export function PostActionsProvider({ children }: { children: ReactNode }) {
  const client = useFeedsClient();
  const [photos, setPhotos] = useState<{ uris: string[]; index: number }>();
  const [report, setReport] = useState<Report>();
  const { isRunning, run } = useTask();

  async function sendReport({ activityId, onReported }: Report) {
    try {
      await client?.flag({ activityId });
      setReport(undefined);
      showToast({ title: 'Thanks for letting us know. You won’t see this post again.', type: 'positive' });
      onReported?.();
    } catch (error) {
      setReport(undefined);
      console.warn('Failed to report post', error);
      showPostFailure(error, 'We couldn’t send your report. Please try again.');
    }
  }

  return (
    <PostActionsContext
      value={{ openPhotos: (uris, index) => setPhotos({ uris, index }), askToReport: (next) => setReport(next) }}
    >
      {children}
      <ImageViewer
        isOpen={photos !== undefined}
        images={(photos?.uris ?? []).map((uri, index) => ({ uri, label: `Photo ${index + 1}` }))}
        initialIndex={photos?.index}
        onClose={() => setPhotos(undefined)}
      />
      <SheetDialog
        show={report !== undefined}
        close={() => setReport(undefined)}
        accessibilityLabel="Report this post?"
      >
        <Box gap="between-sm" pt="padding-4xl">
          <Heading.Sm>Report this post?</Heading.Sm>
          <Secondary.Md>We’ll hide it from you and review it. Your neighbor won’t know who reported it.</Secondary.Md>
          <Box gap="between-sm" mt="between-md">
            <Button
              content="Report"
              behavior="fill"
              color="destructive"
              isLoading={isRunning}
              onPress={() => void run(() => report && sendReport(report))}
            />
            <Button content="Cancel" behavior="fill" color="secondary" onPress={() => setReport(undefined)} />
          </Box>
        </Box>
      </SheetDialog>
    </PostActionsContext>
  );
}
