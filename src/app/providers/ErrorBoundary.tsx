import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { Component, type ErrorInfo, type PropsWithChildren, type ReactNode, useState } from 'react';
import { ErrorState } from '#components/error-state';
import { Screen } from '#components/screen';
import { endUserSession } from '#core/submission';
import { useLogout } from '#identity';
import { providerStrings } from './strings';

interface CatcherProps extends PropsWithChildren {
  renderFallback: (restart: () => void) => ReactNode;
}

class Catcher extends Component<CatcherProps, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  componentDidCatch(error: Error, { componentStack }: ErrorInfo) {
    // The crash has removed the screens, so a confirmation among them doesn't count as read.
    endUserSession();
    Observability.logger.error({
      tags: ['ErrorBoundary'],
      message: error.message,
      error,
      metadata: { componentStack },
    });
  }

  render() {
    return this.state.hasFailed
      ? this.props.renderFallback(() => this.setState({ hasFailed: false }))
      : this.props.children;
  }
}

/** When a screen crashes, the user can sign in again. Stored data stay. */
export const ErrorBoundary = ({ children }: PropsWithChildren) => (
  <Catcher renderFallback={(restart) => <Fallback restart={restart} />}>{children}</Catcher>
);

function Fallback({ restart }: { restart: () => void }) {
  const [i18n] = useI18n(providerStrings);
  const logout = useLogout();
  const [isLeaving, setLeaving] = useState(false);

  async function leave() {
    if (isLeaving) return;
    setLeaving(true);
    // Each step that fails is in the log.
    await logout({ deleteSensitiveData: false, tags: ['ErrorBoundary'] }).catch(() => {});
    restart();
  }
  return (
    <Screen>
      <ErrorState
        title={i18n.translate('ErrorBoundary.title')}
        description={i18n.translate('ErrorBoundary.description')}
        action={{
          label: i18n.translate('ErrorBoundary.tryAgain'),
          trackingName: 'ErrorBoundaryTryAgainButton',
          onPress: () => void leave(),
        }}
      />
    </Screen>
  );
}
