import { Component, type ReactNode } from 'react';
import { captureException } from './tracing';

/** Draws nothing in place of content that fails, and reports the failure. */
export class SilentErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: Error) {
    captureException(error, { tags: { 'concierge.component': 'error-boundary' } });
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
