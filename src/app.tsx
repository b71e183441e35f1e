import { QueryClientProvider } from '@tanstack/react-query'
import { AppRouter } from '@/app-router'
import { queryClient } from '@/core/api/query-client'
import { PopupNotificationProvider } from '@/core/notifications/popup-provider'
import { AuthProvider } from '@/core/session/auth-provider'
import { AppSettingsProvider } from '@/core/shell/app-settings'
import { ErrorBoundary } from '@/core/loading/error-boundary'
import { ThemeProvider } from '@/core/shell/theme-provider'
import { I18nProvider } from '@/core/translation/i18n-provider'
import { ToastViewport } from '@/kit/toast'

export function App() {
  return (
    <ErrorBoundary>
      <QueryClientProvider client={queryClient}>
        <ThemeProvider>
          <I18nProvider>
            <AppSettingsProvider>
              <AuthProvider>
                <PopupNotificationProvider>
                  <ToastViewport />
                  <AppRouter />
                </PopupNotificationProvider>
              </AuthProvider>
            </AppSettingsProvider>
          </I18nProvider>
        </ThemeProvider>
      </QueryClientProvider>
    </ErrorBoundary>
  )
}
