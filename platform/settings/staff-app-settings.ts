import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffAppSettings(_router: Router, _context: PlatformContext): void {}
