import { useTask } from '@app/shared/tasks/use-task';
import { Button, type SmallerButtonProps } from '@kit/controls/buttons/Button';

interface Props extends Omit<SmallerButtonProps, 'isLoading' | 'onPress'> {
  /** Opens the picker, and resolves once the form has what was picked. */
  onPick: () => Promise<unknown>;
}

/**
 * Adds photos or files to the form in a sheet, which stays open and unsent meanwhile. A phone takes seconds to hand over
 * several photos, and the form would go without them.
 */
export function PickButton({ onPick, ...button }: Props) {
  const { isRunning, run } = useTask();
  return <Button color="secondary" {...button} isLoading={isRunning} onPress={() => void run(onPick)} />;
}
