export * from './transfer-kinds';
export * from './transfer-kinds-menu';
