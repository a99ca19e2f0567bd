export * from './transfer-kinds-menu';
