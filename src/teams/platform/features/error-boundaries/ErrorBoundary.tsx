import { reportError } from '@core/services/errors/report-error';
import { Component, type ComponentType, type ErrorInfo, type ReactNode } from 'react';
import { ScreenErrorFallback } from './ScreenErrorFallback';

export interface FallbackProps {
  error: unknown;
  resetError(): void;
}

interface Props {
  children?: ReactNode;
  FallbackComponent?: ComponentType<FallbackProps>;
  /** Names the boundary in crash reports. */
  source?: string;
  /** Takes the place of the crash report. */
  onError?: (error: unknown, info: ErrorInfo) => void;
}

/** `caught` is a record, since anything can be thrown, `undefined` too. */
interface State {
  caught?: { error: unknown };
}

/** Keeps a failure while drawing from taking more than its own part of the app down. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = {};

  static getDerivedStateFromError = (error: unknown): State => ({ caught: { error } });

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    const { onError, source = 'error-boundary' } = this.props;
    if (onError) onError(error, info);
    else reportError(error, { source, ...(info.componentStack && { componentStack: info.componentStack }) });
  }

  resetError = () => this.setState({ caught: undefined });

  override render() {
    const { caught } = this.state;
    if (!caught) return this.props.children;
    const Fallback = this.props.FallbackComponent ?? ScreenErrorFallback;
    return <Fallback error={caught.error} resetError={this.resetError} />;
  }
}

export function withErrorBoundary<Props extends object>(
  Guarded: ComponentType<Props>,
  FallbackComponent?: ComponentType<FallbackProps>,
) {
  return function WithErrorBoundary(props: Props) {
    return (
      <ErrorBoundary source="widget-error-boundary" FallbackComponent={FallbackComponent}>
        <Guarded {...props} />
      </ErrorBoundary>
    );
  };
}
