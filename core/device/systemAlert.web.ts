/*
 * Shows an alert through the browser's `confirm` or `alert`, after the caller has gone on.
 */
import type { SystemAlertButton } from './systemAlert';

export type { SystemAlertButton };

export function showSystemAlert(title: string, message: string, buttons: SystemAlertButton[]) {
  const text = [title, message].filter(Boolean).join('\n\n');
  const cancel = buttons.find(({ style }) => style === 'cancel');
  // OK stands for the first button that isn't cancel: of Cancel, Save and Delete, it runs Save.
  const accept = buttons.find((button) => button !== cancel);
  // The browser's dialog stops everything: let the page draw first.
  setTimeout(() => {
    if (cancel && accept) return (window.confirm(text) ? accept : cancel).onPress?.();
    window.alert(text);
    (accept ?? cancel)?.onPress?.();
  });
}
