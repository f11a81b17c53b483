import { useTask } from '@app/shared/tasks/use-task';
import { Button, type SmallerButtonProps } from '@kit/controls/buttons/Button';

interface Props extends Omit<SmallerButtonProps, 'isLoading' | 'onPress'> {
  /** Opens the picker, and resolves once the form has the photos. */
  onPick: () => Promise<unknown>;
}

/**
 * Adds photos to the form in a sheet. A phone takes seconds to hand over several, and a form that was sent meanwhile would
 * go without them.
 */
export function PickButton({ onPick, ...button }: Props) {
  const { isRunning, run } = useTask();
  return <Button color="secondary" {...button} isLoading={isRunning} onPress={() => void run(onPick)} />;
}
