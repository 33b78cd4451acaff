import { Component, type ReactNode } from 'react';

type Props = {
  children?: ReactNode;
  /** Drawn in place of the children once they have failed. */
  ErrorComponent?: ReactNode;
  recordError?: (failure: Error) => void;
  callback?: () => void;
  /** Another value forgets the failure. Unlike a `key`, it keeps the views of children that haven't failed. */
  resetKey?: unknown;
};

type State = { hasError: boolean; isSecondTry: boolean };

/** Keeps a failure while drawing to itself. Without a replacement the children get a second try. */
export class ErrorBoundary extends Component<Props, State> {
  override state: State = { hasError: false, isSecondTry: false };
  private isReported = false;

  static getDerivedStateFromError(): State {
    return { hasError: true, isSecondTry: false };
  }

  override componentDidCatch(failure: Error) {
    if (this.isReported) return;
    this.isReported = true;
    this.setState({ isSecondTry: true });
    this.props.recordError?.(failure);
    this.props.callback?.();
  }

  override componentDidUpdate({ resetKey }: Props, { hasError }: State) {
    if (!hasError || resetKey === this.props.resetKey) return;
    this.isReported = false;
    this.setState({ hasError: false, isSecondTry: false });
  }

  override render() {
    const { children, ErrorComponent } = this.props;
    const { hasError, isSecondTry } = this.state;
    if (!hasError) return children;
    return ErrorComponent ?? (isSecondTry ? children : null);
  }
}
