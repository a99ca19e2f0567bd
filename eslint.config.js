import { readdirSync } from 'node:fs';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import { importX } from 'eslint-plugin-import-x';
import typescript from 'typescript-eslint';

/** The folders of src, lowest first: each may import from itself and from those before it. */
const layers = [
  'platform',
  'core',
  'ui',
  'user',
  'products',
  'documents',
  'signing',
  'history',
  'requests',
  'payments',
  'features',
  'app',
];
const root = import.meta.dirname;
const features = readdirSync(`${root}/src/features`, { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name);

/** What `target` may not import from, however the path is written. */
const boundaries = [
  ...layers.slice(0, -1).map((layer, index) => ({
    target: `src/${layer}`,
    from: layers.slice(index + 1).map((higher) => `src/${higher}`),
    message: `${layer} is a lower layer: hand it what it needs through a token.`,
  })),
  ...features.map((name) => ({
    target: `src/features/${name}`,
    from: 'src/features',
    except: [name],
    message: 'Features meet through registries and routes, never by import.',
  })),
  ...layers.slice(0, layers.indexOf('features')).map((layer, index) => ({
    target: layers.slice(index + 1).map((higher) => `src/${higher}`),
    from: `src/${layer}/**/!(index).ts`,
    message: `Import it through an index of ${layer}.`,
  })),
  {
    target: 'bank/core',
    from: 'bank',
    except: ['core', 'bank.ts'],
    message: 'The core of the bank knows no area: areas register themselves.',
  },
  { target: 'bank', from: 'src', message: 'The bank stands on its own.' },
];
const testHelpers = { target: 'src', from: 'src/testing', message: 'Only specs use the test helpers.' };
const restrictImports = (zones) => ({ 'import-x/no-restricted-paths': ['error', { basePath: root, zones }] });

export default defineConfig(
  globalIgnores(['dist', '.angular', 'playwright-report', 'test-results', 'android', 'ios']),
  {
    files: ['**/*.ts'],
    extends: [typescript.configs.recommendedTypeChecked, typescript.configs.stylistic],
    languageOptions: { parserOptions: { project: 'tsconfig.node.json', tsconfigRootDir: root } },
    plugins: { 'import-x': importX },
    settings: {
      'import-x/extensions': ['.ts'],
      'import-x/parsers': { '@typescript-eslint/parser': ['.ts'] },
      'import-x/resolver-next': [createTypeScriptImportResolver({ project: `${root}/tsconfig.spec.json` })],
    },
    rules: {
      ...restrictImports(boundaries),
      'import-x/no-cycle': ['error', { ignoreExternal: true }],
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
      '@typescript-eslint/class-literal-property-style': 'off',
      // What the bank sends is read as text, whatever it is, and its codes are compared with ours.
      '@typescript-eslint/restrict-template-expressions': 'off',
      '@typescript-eslint/no-base-to-string': 'off',
      '@typescript-eslint/no-unsafe-enum-comparison': 'off',
      // An `async` without `await` is how a plain value or a throw meets an interface of promises.
      '@typescript-eslint/require-await': 'off',
      '@typescript-eslint/only-throw-error': ['error', { allow: ['ErrorModel', 'UnauthorizedError'] }],
      '@typescript-eslint/unbound-method': ['error', { ignoreStatic: true }],
      '@typescript-eslint/no-floating-promises': [
        'error',
        { allowForKnownSafeCalls: [{ from: 'package', package: 'node:test', name: 'test' }] },
      ],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
      curly: 'error',
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
    languageOptions: { parserOptions: { project: 'tsconfig.spec.json' } },
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/directive-selector': 'off',
      '@angular-eslint/component-selector': 'off',
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/directive-class-suffix': 'off',
      '@angular-eslint/no-input-rename': 'off',
      '@angular-eslint/no-output-native': 'off',
      '@angular-eslint/no-output-on-prefix': 'off',
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [angular.configs.templateRecommended, angular.configs.templateAccessibility],
  },
  {
    files: ['src/**/*.ts'],
    ignores: ['**/*.spec.ts', 'src/testing/**'],
    rules: {
      ...restrictImports([...boundaries, testHelpers]),
      // Fields stand in the order in which they need each other.
      '@typescript-eslint/member-ordering': [
        'error',
        {
          default: {
            memberTypes: [
              'constructor',
              'public-instance-method',
              'protected-instance-method',
              'private-instance-method',
            ],
          },
        },
      ],
      'no-restricted-imports': [
        'error',
        {
          name: '@ionic/angular',
          message:
            'Its index puts every Ionic component in use into the first load: take "/common" or "/ion-…".',
        },
      ],
    },
  },
  {
    // Tests and the bank's handlers read JSON as it comes.
    files: ['**/*.spec.ts', 'src/testing/**/*.ts', 'bank/**/*.ts', 'e2e/**/*.ts'],
    rules: {
      '@typescript-eslint/no-unsafe-argument': 'off',
      '@typescript-eslint/no-unsafe-assignment': 'off',
      '@typescript-eslint/no-unsafe-call': 'off',
      '@typescript-eslint/no-unsafe-member-access': 'off',
      '@typescript-eslint/no-unsafe-return': 'off',
      '@typescript-eslint/unbound-method': 'off',
    },
  },
);
