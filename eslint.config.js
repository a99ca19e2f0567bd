import { readdirSync } from 'node:fs';
import angular from 'angular-eslint';
import { defineConfig, globalIgnores } from 'eslint/config';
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
  'payments',
  'features',
  'app',
];
const features = readdirSync('src/features', { withFileTypes: true }).filter((entry) => entry.isDirectory());

const forbid = (files, folders, message) => ({
  files,
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ regex: `^(@|(\\.\\./)+)/?(${folders.join('|')})(/|$)`, message }] },
    ],
  },
});

export default defineConfig(
  globalIgnores(['dist', '.angular', 'playwright-report', 'test-results', 'android', 'ios']),
  {
    files: ['**/*.ts'],
    extends: [typescript.configs.recommended, typescript.configs.stylistic],
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/no-empty-function': 'off',
      '@typescript-eslint/class-literal-property-style': 'off',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [angular.configs.tsRecommended],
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
  ...layers
    .slice(0, -1)
    .map((layer, index) =>
      forbid(
        [`src/${layer}/**/*.ts`],
        layers.slice(index + 1),
        `${layer} is a lower layer: hand it what it needs through a token.`,
      ),
    ),
  ...features.map(({ name }) =>
    forbid(
      [`src/features/${name}/**/*.ts`],
      ['app', ...features.filter((other) => other.name !== name).map((other) => `features/${other.name}`)],
      'Features meet through registries and routes, never by import.',
    ),
  ),
);
