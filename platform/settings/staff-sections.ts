import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffSections(_router: Router, _context: PlatformContext): void {}
