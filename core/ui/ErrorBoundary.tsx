import { Component, type ReactNode } from 'react';
import { isEqual } from '../tables/entityTable';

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
  private isCaught = false;
  private reported?: string;

  static getDerivedStateFromError(): State {
    return { hasError: true, isSecondTry: false };
  }

  override componentDidCatch(failure: Error) {
    if (this.isCaught) return;
    this.isCaught = true;
    this.setState({ isSecondTry: true });
    if (failure.message !== this.reported) this.props.recordError?.(failure);
    this.reported = failure.message;
    this.props.callback?.();
  }

  override componentDidUpdate({ resetKey }: Props, { hasError }: State) {
    if (!hasError || isEqual(resetKey, this.props.resetKey)) return;
    this.isCaught = false;
    this.setState({ hasError: false, isSecondTry: false });
  }

  override render() {
    const { children, ErrorComponent } = this.props;
    const { hasError, isSecondTry } = this.state;
    if (!hasError) return children;
    return ErrorComponent ?? (isSecondTry ? children : null);
  }
}
