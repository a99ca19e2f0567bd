import { ApiPaths, AppEnvironment, AppType, ClientType, resetSettings } from '@/core/settings';

// Runs before each file of tests. The files share their modules, so none may find what an earlier one has set.
resetSettings();
AppEnvironment.init({ appType: AppType.Web, clientType: ClientType.Fl });
ApiPaths.setInjector({ IsDemoMode: false });
// A test that waits for nothing ends in time on a busy machine, too.
vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });
localStorage.clear();
sessionStorage.clear();
vi.useRealTimers();
vi.restoreAllMocks();
vi.unstubAllGlobals();
